/*
 * Draws the parts of a game's page that come from BGG: description, people, publishers, mechanics
 * and expansions. People, publishers and mechanics all end in Names, which sorts, draws the rows
 * and handles taps; Credits first adds the object type that opening a page needs. Expansions draw
 * their own rows and guard against double opening themselves. Missing data counts as empty, so a
 * section shows a text instead of failing.
 */
import { useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import { launchUrlOrShowSnackbar, showGenericErrorSnackbar } from '#/app/feedback';
import { byName } from '#/extensions/list';
import type { BoardGameObject } from '#/models/bgg_board_game/board_game';
import type { ObjectType } from '#/models/enumerations';
import type { IconName } from '#/res/res_icons';
import { openCredit } from '#/ui/credits/open_credit';
import css from '#/ui/game_show/bgg_sections.module.css';
import { SectionRow } from '#/ui/game_show/section_row';
import type { GameSectionProps } from '#/ui/game_show/sections';
import { List } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { useOpening } from '#/ui/widgets/frames/use_opening';
import { Icon } from '#/ui/widgets/pictures/icon';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { BGGHtml } from '#/ui/widgets/texts/bgg_html';

/** BGG's description of the game. */
export function DescriptionSection({ model: { boardGameGeek } }: GameSectionProps) {
  const texts = useTexts();
  return (
    <div className={css.description}>
      <Typography variant="small" component="h2">
        {texts.text('bgg_description')}
      </Typography>
      <BGGHtml data={boardGameGeek?.description || texts.text('no_info')} />
    </div>
  );
}

/** The people and companies who made the game. */
export function CreditsSection({ model: { boardGameGeek } }: GameSectionProps) {
  // Designers come before artists, as Names sorts within a list and not across lists.
  return (
    <Credits
      lists={[
        ['person', 'DESIGNER', boardGameGeek?.designers ?? []],
        ['brush', 'ARTIST', boardGameGeek?.artists ?? []],
      ]}
    />
  );
}

export const PublishersSection = ({ model: { boardGameGeek } }: GameSectionProps) => (
  <Credits lists={[['book', 'PUBLISHER', boardGameGeek?.publishers ?? []]]} />
);

/**
 * The lists tell the type once for all their entries; it is copied onto each one because a tap
 * passes on only the entry.
 */
type Credit = BoardGameObject & Readonly<{ objectType: ObjectType }>;

type CreditsProps = {
  lists: readonly (readonly [IconName, ObjectType, readonly BoardGameObject[]])[];
};

/** Each one leads to their page. */
function Credits({ lists }: CreditsProps) {
  const app = useApp();
  // The entries are copied anew on each render, so Names finds the one being opened by its
  // objectId and not by identity.
  const { opening, open } = useOpening(({ objectId, objectType }: Credit) =>
    openCredit(app, objectId, objectType),
  );
  return (
    <Names
      lists={lists.map(([icon, objectType, entries]) => [
        icon,
        entries.map(entry => ({ ...entry, objectType })),
      ])}
      opening={opening}
      onTap={open}
      // BGG lists nobody under a name, too.
      canOpen={({ name }) => !/uncredited/i.test(name)}
    />
  );
}

/** Each one leads to what BGG says about it. */
export function MechanicsSection({ model }: GameSectionProps) {
  const app = useApp();
  // The address is fetched on the tap, not beforehand. Without one the user gets a general error.
  const open = async ({ objectId }: BoardGameObject) => {
    const address = await model.getMechanicUrl(objectId);
    if (address) launchUrlOrShowSnackbar(app, address);
    else showGenericErrorSnackbar(app);
  };
  return <Names lists={[['extension', model.boardGameGeek?.mechanics ?? []]]} onTap={open} />;
}

/**
 * Generic so that onTap gets back the same type that went in: Credits needs the objectType,
 * mechanics have none.
 */
type NamesProps<Entry> = {
  lists: readonly (readonly [icon: IconName, entries: readonly Entry[]])[];
  /** The entry whose page is being loaded. */
  opening?: Entry | null;
  onTap: (entry: Entry) => unknown;
  /**
   * A refused entry still gets its row, but without a tap handler. Left out, it allows all
   * entries.
   */
  canOpen?: (entry: Entry) => boolean;
};

/** Each list by name. */
function Names<Entry extends BoardGameObject>({
  lists,
  opening = null,
  onTap,
  canOpen = () => true,
}: NamesProps<Entry>) {
  const texts = useTexts();
  // toSorted works on a copy, so the model's arrays keep their order. Designers Zoe and Adam with
  // artist Ben give Adam, Zoe, Ben.
  const rows = lists.flatMap(([icon, entries]) =>
    entries.toSorted(byName).map(entry => ({ icon, entry })),
  );
  // Tested on the joined rows, so artists alone are enough to avoid the message.
  if (rows.length === 0) return <Message message={texts.text('nothing_on_bgg')} />;
  // The icon is part of the key because one person can be both designer and artist, with the same
  // objectId in both lists.
  return (
    <List>
      {rows.map(({ icon, entry }) => (
        <SectionRow
          key={`${icon} ${entry.objectId}`}
          leading={<Icon name={icon} />}
          title={entry.name}
          isOpening={opening?.objectId === entry.objectId}
          onTap={canOpen(entry) ? () => onTap(entry) : undefined}
        />
      ))}
    </List>
  );
}

export function ExpansionsSection({ model }: GameSectionProps) {
  const texts = useTexts();
  // One flag for the whole list: while one expansion opens, taps on the others are ignored too.
  const [isOpening, setOpening] = useState(false);
  const expansions = model.expansions ?? [];
  if (expansions.length === 0) return <Message message={texts.text('nothing_on_bgg')} />;
  // The ternary keeps a year of 0 from being printed, which && would do.
  return (
    <List aria-busy={isOpening}>
      {expansions.map(expansion => (
        <SectionRow
          key={expansion.bggId}
          leading={<BoardGameImage game={expansion} size={56} />}
          title={expansion.name}
          onTap={async () => {
            // A second tap must not open it twice.
            if (isOpening) return;
            // Set before the wait and reset in finally, so a failed opening does not leave the
            // list blocked.
            setOpening(true);
            await model.openGame(expansion).finally(() => setOpening(false));
          }}
        >
          {expansion.yearPublished ? (
            <Typography variant="small" component="div">
              {expansion.yearPublished}
            </Typography>
          ) : null}
        </SectionRow>
      ))}
    </List>
  );
}
