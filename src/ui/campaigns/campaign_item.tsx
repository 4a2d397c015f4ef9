import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { CampaignState } from '#/models/campaign_state';
import css from '#/ui/campaigns/campaign_item.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { BoardGameImage } from '#/ui/widgets/pictures/pictures';
import { GroupPlayersAvatar } from '#/ui/widgets/players/grouped_avatars';

/** A campaign below the cover of its game, which has its own shape. */
export function CampaignItem({ campaign, onTap }: { campaign: CampaignState; onTap: () => void }) {
  const { name, game, players, completed } = campaign;
  const { widthImage, heightImage } = game;
  return (
    <ButtonBase onClick={onTap} className={css.campaign}>
      <div
        className={css.cover}
        style={{ aspectRatio: widthImage && heightImage ? `${widthImage} / ${heightImage}` : '1' }}
      >
        <BoardGameImage game={game} />
      </div>
      <Typography
        variant="headline5"
        component="span"
        className={clsx('twoLines', css.name, completed && css.completed)}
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
