import { useTexts } from '#/app/app';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { MettingState } from '#/models/metting_state';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { GroupPlayersAvatar } from '#/ui/widgets/players/grouped_avatars';
import { twoLines } from '#/ui/widgets/texts/two_lines';

type Props = { metting: MettingState; onTap: () => void; onActivate: () => void };

/** A game night that is not under way. */
export function MettingItem({ metting, onTap, onActivate }: Props) {
  const texts = useTexts();
  const { name, players, finished } = metting;
  return (
    <Box sx={{ display: 'flex', alignItems: 'center', pr: 2 }}>
      <ButtonBase
        onClick={onTap}
        sx={{
          flex: 1,
          minWidth: 0,
          minHeight: 84,
          gap: 2,
          px: 2,
          justifyContent: 'start',
          textAlign: 'left',
        }}
      >
        <GroupPlayersAvatar players={players} size={54} />
        <Box sx={{ minWidth: 0 }}>
          <Typography
            variant="headline5"
            component="div"
            sx={{
              ...twoLines,
              ...(finished && { textDecoration: 'line-through', color: 'text.secondary' }),
            }}
          >
            {noInfoIfIsEmpty(texts, name)}
          </Typography>
          <Typography variant="small" component="div" noWrap>
            {MettingState.getFacts(texts, metting)}
          </Typography>
        </Box>
      </ButtonBase>
      {!finished && <ActionButtonDialog text={texts.text('activate')} onPressed={onActivate} />}
    </Box>
  );
}
