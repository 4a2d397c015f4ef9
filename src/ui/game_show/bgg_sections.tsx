import { Box, List, Typography } from '@mui/material';
import { useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import { launchUrlOrShowSnackbar, showGenericErrorSnackbar } from '#/app/feedback';
import type { BoardGameObject } from '#/models/bgg_board_game/board_game';
import type { IconName } from '#/res/res_icons';
import { SectionRow } from '#/ui/game_show/section_row';
import type { GameSectionProps } from '#/ui/game_show/sections';
import { BGGHtml } from '#/ui/widgets/bgg_html';
import { Icon } from '#/ui/widgets/icon';
import { Message } from '#/ui/widgets/message';
import { BoardGameImage } from '#/ui/widgets/pictures';

/** What BGG says of the game. */
export function DescriptionSection({ model: { boardGameGeek } }: GameSectionProps) {
  const texts = useTexts();
  return (
    <Box sx={{ p: 2 }}>
      <Typography variant="small" component="h2" sx={{ m: 0, mb: 1 }}>
        {texts.text('bgg_description')}
      </Typography>
      <BGGHtml data={boardGameGeek?.description || texts.text('no_info')} />
    </Box>
  );
}

/** Who made the game. */
export const CreditsSection = ({ model: { boardGameGeek } }: GameSectionProps) => (
  <Names
    lists={[
      ['person', boardGameGeek?.designers ?? []],
      ['brush', boardGameGeek?.artists ?? []],
    ]}
  />
);

export const PublishersSection = ({ model: { boardGameGeek } }: GameSectionProps) => (
  <Names lists={[['book', boardGameGeek?.publishers ?? []]]} />
);

/** Each one leads to what BGG says about it. */
export function MechanicsSection({ model }: GameSectionProps) {
  const app = useApp();
  const open = async ({ objectId }: BoardGameObject) => {
    const address = await model.getMechanicUrl(objectId);
    if (address) launchUrlOrShowSnackbar(app, address);
    else showGenericErrorSnackbar(app);
  };
  return <Names lists={[['extension', model.boardGameGeek?.mechanics ?? []]]} onTap={open} />;
}

type NamesProps = {
  lists: readonly (readonly [icon: IconName, entries: readonly BoardGameObject[]])[];
  onTap?: (entry: BoardGameObject) => unknown;
};

/** Each list by name. */
function Names({ lists, onTap }: NamesProps) {
  const texts = useTexts();
  const rows = lists.flatMap(([icon, entries]) =>
    entries
      .toSorted((a, b) => a.name.localeCompare(b.name, texts.lang))
      .map(entry => ({ icon, entry })),
  );
  if (rows.length === 0) return <Message message={texts.text('empty_message')} />;
  return (
    <List>
      {rows.map(({ icon, entry }) => (
        <SectionRow
          key={`${icon} ${entry.objectId}`}
          leading={<Icon name={icon} />}
          title={entry.name}
          onTap={onTap && (() => onTap(entry))}
        />
      ))}
    </List>
  );
}

export function ExpansionsSection({ model }: GameSectionProps) {
  const texts = useTexts();
  const [isOpening, setOpening] = useState(false);
  const expansions = model.expansions ?? [];
  if (expansions.length === 0) return <Message message={texts.text('empty_message')} />;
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
