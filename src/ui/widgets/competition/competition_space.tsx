import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { IconName } from '#/res/res_icons';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loading } from '#/ui/widgets/frames/loading';
import { Space, Strip } from '#/ui/widgets/frames/space';
import { Icon } from '#/ui/widgets/pictures/icon';
import { twoLines } from '#/ui/widgets/texts/two_lines';

type Props = {
  title: TextKey;
  icon: IconName;
  /** Stands there while nothing is under way. */
  emptyMessage: TextKey;
  loading: boolean;
  /** A `CompetitionCard` each. */
  children: readonly ReactNode[];
};

/** What is under way, side by side. */
export function CompetitionSpace({ title, icon, emptyMessage, loading, children }: Props) {
  const texts = useTexts();
  return (
    <Space title={texts.text(title)}>
      {children.length > 0 ? (
        <Strip>{children}</Strip>
      ) : (
        <Box
          sx={{
            display: 'flex',
            alignItems: 'center',
            justifyContent: 'center',
            gap: 1.5,
            height: 80,
          }}
        >
          {loading ? (
            <Loading />
          ) : (
            <>
              <Icon name={icon} size={28} />
              <Typography variant="normal">{texts.text(emptyMessage)}</Typography>
            </>
          )}
        </Box>
      )}
    </Space>
  );
}

type CardProps = {
  name: string;
  /** Of the square at its start. */
  color: string;
  picture: ReactNode;
  onTap: () => void;
  /** A line below the name. */
  children?: ReactNode;
};

export const CompetitionCard = ({ name, color, picture, onTap, children }: CardProps) => (
  <ButtonBase
    onClick={onTap}
    sx={{
      width: 240,
      height: 80,
      justifyContent: 'start',
      textAlign: 'left',
      borderRadius: 4,
      overflow: 'hidden',
      bgcolor: 'action.selected',
    }}
  >
    <Box
      sx={{
        display: 'grid',
        placeItems: 'center',
        flexShrink: 0,
        width: 80,
        height: 80,
        bgcolor: color,
        color: contrastColor(color),
      }}
    >
      {picture}
    </Box>
    <Box sx={{ display: 'grid', gap: 0.75, px: 1.5, minWidth: 0 }}>
      <Typography
        variant="headline5"
        component="span"
        sx={{ ...twoLines, lineHeight: 1.25, overflowWrap: 'anywhere' }}
      >
        {noInfoIfIsEmpty(useTexts(), name)}
      </Typography>
      {children}
    </Box>
  </ButtonBase>
);
