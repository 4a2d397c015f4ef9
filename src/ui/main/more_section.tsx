/*
 * Draws the page behind the "more" tab as two groups of entries. The first lists the sections
 * handed over by the view model, the second has actions that mostly open another page. Texts and
 * navigation come from the app, counts from the view model, and each entry only carries out the
 * callback it was given.
 */
import { type ReactNode, useEffect } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getSubtitle, getTitle } from '#/extensions/boardgame_tab';
import { ResSvg } from '#/res/res_svg';
import { openAssistants } from '#/ui/assistants/open_assistants';
import css from '#/ui/main/more_section.module.css';
import { MoreContainerViewModel } from '#/ui/main/viewmodels/more_container_view_model';
import { openAllPlays } from '#/ui/player_show/open_player';
import { Button } from '#/ui/widgets/elements/buttons';
import { List, ListItemButton, ListItemText } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';
import { IconSection } from '#/ui/widgets/pictures/icon_section';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

/** The sections that the bar has no room for, and what has no section of its own. */
function MoreContainer() {
  const app = useApp();
  const { navigator, texts } = app;
  // Some values arrive later or not at all: countPlays can be null, and the entry for assistants
  // is drawn only if hasAssistants is set.
  const { sections, countPlays, hasAssistants, loadFromServer, changeTab, createGame } =
    useViewModel(MoreContainerViewModel);
  // Runs when the page is mounted, and again if the function changes. The void drops the promise,
  // because an effect may return only a cleanup function or nothing.
  useEffect(() => void loadFromServer(), [loadFromServer]);

  // Without sections the whole first group is left out, and the button to order them goes with it.
  // The entry for all plays has an empty subtitle while countPlays is null; with 12 plays, 12
  // takes the place of %%PLAYS%% in its text.
  return (
    <div className={css.page}>
      <div className={css.groups}>
        {sections.length > 0 && (
          <Group title={texts.text('sections')}>
            {sections.map(({ tab, count }) => (
              <Entry
                key={tab}
                icon={<IconSection tab={tab} size={28} />}
                title={getTitle(texts, tab)}
                subtitle={getSubtitle(texts, tab, count)}
                onPressed={() => changeTab(tab)}
              />
            ))}
            <li>
              <Button
                onClick={() => navigator.push('/preferences-order-sections')}
                className={css.order}
              >
                {texts.text('order_sections')}
              </Button>
            </li>
          </Group>
        )}
        <Group title={texts.text('more_actions')}>
          <Entry
            icon={<Icon name="insights" size={28} />}
            title={texts.text('stats_all_plays')}
            subtitle={
              countPlays === null
                ? ''
                : texts.replaceText('stats_all_plays_msg', '%%PLAYS%%', countPlays)
            }
            onPressed={() => openAllPlays(app)}
          />
          <Entry
            icon={<Icon name="add" size={28} />}
            title={texts.text('create_game')}
            subtitle={texts.text('create_new_game_msg')}
            onPressed={createGame}
          />
          <Entry
            icon={<SvgPictureView picture={ResSvg.customFields} size={28} />}
            title={texts.text('custom_fields')}
            subtitle={texts.text('custom_fields_msg')}
            onPressed={() => navigator.push('/custom-fields', 'GAME')}
          />
          <Entry
            icon={<SvgPictureView picture={ResSvg.imageRanking} size={28} />}
            title={texts.text('create_ranking')}
            subtitle={texts.text('create_ranking_msg')}
            onPressed={() => navigator.push('/image-ranking')}
          />
          <Entry
            icon={<Icon name="photo_library" size={28} />}
            title={texts.text('photos')}
            subtitle={texts.text('create_images_msg')}
            onPressed={() => navigator.push('/sharing-preview', [])}
          />
          {hasAssistants && (
            <Entry
              icon={<SvgPictureView picture={ResSvg.ai} size={28} />}
              title={texts.text('apps_ai')}
              subtitle={texts.text('apps_ai_msg')}
              onPressed={() => openAssistants(app)}
            />
          )}
          <Entry
            icon={<Icon name="apps" size={28} />}
            title={texts.text('mini_apps_title')}
            subtitle={texts.text('mini_apps_msg')}
            onPressed={() => navigator.push('/mini-apps')}
          />
        </Group>
      </div>
    </div>
  );
}

/**
 * Puts a heading above a list. The children have to bring their own list items: Entry does so, and
 * the order button is wrapped in one by hand.
 */
const Group = ({ title, children }: { title: string; children: ReactNode }) => (
  <section>
    <Typography variant="dashboardTitle" component="h2" className={css.title}>
      {title}
    </Typography>
    <List disablePadding>{children}</List>
  </section>
);

/**
 * The whole row is one button, so icon and texts react to a tap alike.
 */
const Entry = ({
  icon,
  title,
  subtitle,
  onPressed,
}: {
  /**
   * The caller sets the size of the icon; those on this page are all 28, which keeps the texts in
   * line.
   */
  icon: ReactNode;
  title: string;
  /**
   * May be empty but not missing. An empty text is replaced by a non-breaking space, so the row is
   * as high before its count arrives as after it, and the entries below do not jump.
   */
  subtitle: string;
  /**
   * What the callback returns is ignored, so callers can pass a navigation that gives a promise;
   * nothing here waits for it.
   */
  onPressed: () => void;
}) => (
  <li>
    <ListItemButton onClick={onPressed} className={css.entry}>
      {icon}
      <ListItemText
        primary={title}
        // The line keeps its place until its number is known.
        secondary={subtitle || '\u00a0'}
      />
    </ListItemButton>
  </li>
);

/**
 * With neither actions nor an add button, the main screen draws no menu for this section and
 * leaves no room for a round button.
 */
export const MoreSection = { View: MoreContainer };
