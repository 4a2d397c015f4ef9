/*
 * Fills the common result row for a single player, with an avatar and one line for each custom
 * field. The caller has already chosen which fields appear; nothing is filtered here.
 */
import { useTexts } from '#/app/app';
import { CustomExtraDataState } from '#/models/custom_extra_data_state';
import type { Standing } from '#/statistics/standings';
import css from '#/ui/plays_show/player_show_item.module.css';
import { ResultItem, type ResultTaps } from '#/ui/plays_show/result_item';
import { Typography } from '#/ui/widgets/elements/typography';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

/**
 * The taps and hasPlace are not used here. They are passed on to ResultItem unchanged, together
 * with the standing, and only extraData is held back, to become the lines below the result.
 */
type Props = ResultTaps & {
  standing: Standing;
  hasPlace: boolean;
  /** The values of the user's own fields that are to stand here. */
  extraData: readonly CustomExtraDataState[];
};

/** How one player did. */
export function PlayerShowItem({ extraData, ...props }: Props) {
  const texts = useTexts();
  const { player, score } = props.standing.result;
  return (
    <ResultItem {...props} score={score} avatar={<PlayerAvatar player={player} size={48} />}>
      {extraData.map(data => (
        <Typography key={data.dataId} variant="small" noWrap className={css.fact}>
          <b>{data.name}:</b> {CustomExtraDataState.getText(texts, data)}
        </Typography>
      ))}
    </ResultItem>
  );
}
