/*
 * Shows what the user has of a game: photos, plays, notes and the copies in the BGG collection.
 * The sections get the game and the page's model as props, show what the model holds and hand each
 * change back to it, so they keep no state of their own. Lists that may be empty get a message in
 * their place. Choosing or deleting a copy can fail at BGG, and then a snackbar says so.
 */
import { useApp } from '#/app/app';
import { showGenericErrorSnackbar, showSnackbar } from '#/app/feedback';
import { useTheme } from '#/app/theme';
import { groundOfText } from '#/extensions/color';
import { getPlaysWonBy, getQuantityPlays } from '#/extensions/list';
import { toColor } from '#/extensions/string';
import { GameState } from '#/models/game_state';
import type { ItemRef } from '#/models/item_ref';
import { PlayerState } from '#/models/player_state';
import { logPlay } from '#/ui/game_show/log_play';
import css from '#/ui/game_show/own_sections.module.css';
import { PlayInGameItem } from '#/ui/game_show/play_in_game_item';
import { SectionRow } from '#/ui/game_show/section_row';
import type { GameSectionProps } from '#/ui/game_show/sections';
import { getStatusText } from '#/ui/game_show/viewmodels/game_facts';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import { SimpleAlertDecisionDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { Button } from '#/ui/widgets/elements/buttons';
import { List } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { CheckboxLabel } from '#/ui/widgets/inputs/check_box_label';
import { LongList } from '#/ui/widgets/lists/long_list';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PhotoGrid } from '#/ui/widgets/pictures/photo_grid';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';
import { Notes } from '#/ui/widgets/texts/notes';

/** The photos of all plays of the game. */
export const MyImagesSection = ({ model: { images } }: GameSectionProps) => (
  <PhotoGrid images={images ?? []} />
);

export function PlaysSection({ model }: GameSectionProps) {
  const app = useApp();
  const { texts } = app;
  const { me, plays, showOnlyMePlays, openPlay } = model;
  // The test is on all plays, not on those left by the filter. Otherwise a user with no plays
  // under the filter would get the message for an empty log and lose the checkbox that turns the
  // filter off.
  if (plays.length === 0) {
    return (
      <Message message={texts.text('plays_empty')}>
        <Button variant="contained" onClick={() => logPlay(app, model)}>
          {texts.text('create_play')}
        </Button>
      </Message>
    );
  }
  // The filter counts only while the user's own player is known. Without one the checkbox is not
  // drawn either, so a setting left on cannot hide plays.
  const shown = me && showOnlyMePlays ? getPlaysWonBy(plays, me) : plays;
  return (
    <>
      <div className={css.summary}>
        {me && (
          <CheckboxLabel
            label={texts.replaceText(
              'show_only_plays_by_user',
              '%%PLAYER%%',
              PlayerState.getName(texts, me),
            )}
            value={showOnlyMePlays}
            onChanged={model.setShowOnlyMePlays}
          />
        )}
        <Typography variant="headline5" component="h2">
          {texts.replaceText('count_plays', '0', getQuantityPlays(shown))}
        </Typography>
      </div>
      <LongList items={shown} rowHeight={72} rowKey={({ id }) => id}>
        {play => <PlayInGameItem play={play} onTap={openPlay} />}
      </LongList>
    </>
  );
}

export const NotesSection = ({ game, model }: GameSectionProps) => (
  <Notes
    of={{ kind: 'begunGameNotes', id: game.id }}
    text={game.notes}
    game={game}
    invitation="add_notes_game"
    onSave={model.updateNotes}
  />
);

/** BGG has one entry for each copy of a game. */
export function CopiesSection({ game, model }: GameSectionProps) {
  const app = useApp();
  const { navigator, texts } = app;
  // Copies that are not there yet count as none, so the code below can rely on a list.
  const copies = model.copies ?? [];
  if (copies.length === 0) return <Message message={texts.text('no_copies_msg')} />;

  // A tap makes this copy stand for the game. The answer about the picture has three values: true
  // replaces it, false keeps it, and null means that the dialog was left, so nothing happens at
  // all.
  const choose = async (copy: ItemRef) => {
    // Only a picture that did not come from the internet is worth a question. For other games the
    // expression below is false at once, and the copy is chosen without a dialog.
    const hasOwnPicture = Boolean(game.urlImage) && !GameState.isInternetImage(game);
    const replaced =
      hasOwnPicture &&
      (await navigator.push(SimpleAlertDecisionDialog, {
        icon: 'image',
        title: texts.text('change_image'),
        message: texts.text('change_image_copy'),
      }));
    // This is false after a cancelled dialog and null after success; only a text key, which names
    // what went wrong, leads to the snackbar.
    const problem = replaced !== null && (await model.updateFromCopy(copy, replaced));
    if (problem) showSnackbar(app, texts.text(problem), { error: true });
  };
  // The user has to agree first. The model answers false if the copy was not deleted.
  const remove = async ({ collid }: ItemRef) => {
    if (!(await askToDelete(app, 'delete', 'delete_copy_msg'))) return;
    if (!(await model.deleteCopy(collid))) showGenericErrorSnackbar(app);
  };

  return (
    <>
      {copies.length > 1 && (
        <Typography variant="normal" component="p" className={css.explanation}>
          {texts.text('copy_showed_in_app_msg')}
        </Typography>
      )}
      <List>
        {copies.map(copy => {
          // The copy that stands for the game gets a tick and no button to delete. With copies 11
          // and 12 and a bggCollId of 12, only 11 can be deleted; to delete 12, the user chooses
          // 11 first. The arrow is turned off for all rows, because a tap chooses a copy and opens
          // no page.
          const isShown = copy.collid === game.bggCollId;
          return (
            <SectionRow
              key={copy.collid}
              leading={<CopyPicture copy={copy} game={game} isShown={isShown} />}
              title={copy.name}
              onTap={() => choose(copy)}
              leadsOn={false}
              onDelete={isShown ? undefined : () => remove(copy)}
            >
              <Typography variant="small" component="div">
                {getStatusText(texts, copy)}
              </Typography>
              {isShown && (
                <Typography variant="nano" component="div">
                  {texts.text('copy_showed_in_app')}
                </Typography>
              )}
            </SectionRow>
          );
        })}
      </List>
    </>
  );
}

/**
 * The name comes from the game and the picture from the copy, since copies of one game can have
 * different pictures.
 */
const CopyPicture = ({
  copy,
  game,
  isShown,
}: {
  copy: ItemRef;
  game: GameState;
  isShown: boolean;
}) => {
  // The tick takes the game's dominant colour as its ground, or the theme's primary colour if the
  // game has none that can be read.
  const { primary } = useTheme();
  return (
    <div className={css.picture}>
      <BoardGameThumbImage url={copy.thumbnail} name={game.name} size={64} />
      {isShown && (
        <span className={css.tick} style={groundOfText(toColor(game.dominantColor) ?? primary)}>
          <Icon name="check" />
        </span>
      )}
    </div>
  );
};
