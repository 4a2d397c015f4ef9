import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { CampaignState } from '#/models/campaign_state';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { GroupPlayersAvatar } from '#/ui/widgets/players/grouped_avatars';
import { twoLines } from '#/ui/widgets/texts/two_lines';

/** A campaign below the cover of its game, which has its own shape. */
export function CampaignItem({ campaign, onTap }: { campaign: CampaignState; onTap: () => void }) {
  const { name, game, players, completed } = campaign;
  const { widthImage, heightImage } = game;
  return (
    <ButtonBase
      onClick={onTap}
      sx={{
        width: '100%',
        flexDirection: 'column',
        alignItems: 'start',
        gap: 0.75,
        borderRadius: 2,
        textAlign: 'left',
      }}
    >
      <Box
        sx={{
          width: '100%',
          aspectRatio: widthImage && heightImage ? `${widthImage} / ${heightImage}` : '1',
        }}
      >
        <BoardGameImage game={game} />
      </Box>
      <Typography
        variant="headline5"
        component="span"
        sx={{
          ...twoLines,
          overflowWrap: 'anywhere',
          ...(completed && { textDecoration: 'line-through' }),
        }}
      >
        {noInfoIfIsEmpty(useTexts(), name)}
      </Typography>
      {players.length > 0 && (
        <GroupPlayersAvatar
          players={players.map(({ player }) => player)}
          size={28}
          style="LINE"
          maxCount={4}
          overlap={1.05}
        />
      )}
    </ButtonBase>
  );
}
