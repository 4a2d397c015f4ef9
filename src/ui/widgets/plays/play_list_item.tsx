/*
 * Draws one play as a row that can be tapped and hands that same play back through onTap. Facts
 * that a play may lack, such as a place, a length or a league, take no room in the row when they
 * are missing. The marks beside the name get their data from the play alone, and the one for notes
 * depends on hasComment, which trims and lowercases the text first, so a hashtag in capitals with
 * a line break after it shows no mark.
 */
import { clsx } from 'clsx';
import { useTexts } from '#/app/app';
import { getHumanMinimalDateStringLang } from '#/extensions/date_time';
import { toHourTime } from '#/extensions/int';
import { noInfoIfIsEmpty, toColor } from '#/extensions/string';
import type { TextKey } from '#/localizations/boardgame_localizations';
import type { PlayState } from '#/models/play_state';
import { red } from '#/res/hues';
import { type IconName, ResIcons } from '#/res/res_icons';
import { ListItemButton } from '#/ui/widgets/elements/list';
import row from '#/ui/widgets/lists/row.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PlayImageWithQuantity, UserAvatarInPlayRow } from '#/ui/widgets/plays/play_badges';
import css from '#/ui/widgets/plays/play_list_item.module.css';
import { Label } from '#/ui/widgets/texts/label';

type Props = { play: PlayState; onTap: (play: PlayState) => void };

/** Of every row, also of one that has less to tell. */
export const playRowHeight = 104;

/** One play: the game, when and where it was played, and who won. */
export function PlayListItem({ play, onTap }: Props) {
  const texts = useTexts();
  const { game, playDate, location, length } = play;
  // Both null and 0 mean that no length was entered, so the clock is left out instead of showing a
  // time of nothing.
  const hasLength = length !== null && length >= 1;
  const date = getHumanMinimalDateStringLang(texts, playDate, { addYearWhenIsNecessary: true });
  return (
    <ListItemButton onClick={() => onTap(play)} className={css.play}>
      <PlayImageWithQuantity play={play} size={64} />
      <div className={row.texts}>
        <div className={row.line}>
          <b className="headline5 oneLine">{noInfoIfIsEmpty(texts, game.name)}</b>
          <Marks play={play} />
        </div>
        <div className={row.line}>
          <Icon name="calendar_today" size={14} />
          <time className={clsx('small', row.whole)}>{date}</time>
          {location && (
            <Label color={toColor(location.color) ?? red[500]} nano>
              {noInfoIfIsEmpty(texts, location.name)}
            </Label>
          )}
          {hasLength && (
            <small className={clsx('nano', row.end)}>
              <Icon name="timelapse" size={14} />
              {toHourTime(texts, length)}
            </small>
          )}
        </div>
        <UserAvatarInPlayRow play={play} />
      </div>
    </ListItemButton>
  );
}

/** The application itself writes its hashtag into the notes of new plays: that is no comment. */
export const hasComment = ({ notes }: Pick<PlayState, 'notes'>): boolean =>
  !['', '#ludorin'].includes(notes?.trim().toLowerCase() ?? '');

/** Small icons for further facts of the play. */
function Marks({ play }: { play: PlayState }) {
  const texts = useTexts();
  // Marks appear in the order of these entries. An id counts as present unless it is null, so even
  // an id of 0 would show its mark.
  const marks: [IconName, TextKey, boolean][] = [
    ['comment', 'notes', hasComment(play)],
    [ResIcons.league, 'leagues', play.leagueId !== null],
    [ResIcons.metting, 'mettings', play.mettingId !== null],
    [ResIcons.campaign, 'campaigns', play.campaignId !== null],
  ];
  // The icon name is also the React key, so two entries must not share an icon.
  return marks
    .filter(([, , isShown]) => isShown)
    .map(([icon, label]) => (
      <span key={icon} role="img" aria-label={texts.text(label)}>
        <Icon name={icon} size={14} />
      </span>
    ));
}
