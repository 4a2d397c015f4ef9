import { clsx } from 'clsx';
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import { groundOfText } from '#/extensions/color';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { IconName } from '#/res/res_icons';
import css from '#/ui/widgets/competition/competition_space.module.css';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loading } from '#/ui/widgets/frames/loading';
import { Space, Strip } from '#/ui/widgets/frames/space';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  title: TextKey;
  icon: IconName;
  /** Stands there while nothing is under way. */
  emptyMessage: TextKey;
  /** Opens the list of all, where a new one can be started. */
  onShowAll: () => void;
  /** A `CompetitionCard` each; none until they have been read. */
  children: readonly ReactNode[] | undefined;
};

/** The active ones as a row of cards. */
export function CompetitionSpace({ title, icon, emptyMessage, onShowAll, children }: Props) {
  const texts = useTexts();
  return (
    <Space title={texts.text(title)}>
      {children?.length ? (
        <Strip>{children}</Strip>
      ) : children === undefined ? (
        <div className={css.nothing}>
          <Loading />
        </div>
      ) : (
        <ButtonBase onClick={onShowAll} className={css.nothing}>
          <Icon name={icon} size={28} />
          <Typography variant="normal">{texts.text(emptyMessage)}</Typography>
        </ButtonBase>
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
  <ButtonBase onClick={onTap} className={css.card}>
    <div className={css.picture} style={groundOfText(color)}>
      {picture}
    </div>
    <div className={css.texts}>
      <Typography variant="headline5" component="span" className={clsx('twoLines', css.name)}>
        {noInfoIfIsEmpty(useTexts(), name)}
      </Typography>
      {children}
    </div>
  </ButtonBase>
);
