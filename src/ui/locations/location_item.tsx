/*
 * Draws one location as a row that can be tapped, with its icon on its own colour, its name and
 * the number of plays. It keeps no state; what a tap does is up to the caller.
 */
import { useTexts } from '#/app/app';
import { contrastColor } from '#/extensions/color';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { LocationState } from '#/models/location_state';
import { ResIcons } from '#/res/res_icons';
import css from '#/ui/locations/location_item.module.css';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Icon } from '#/ui/widgets/pictures/icon';

/** A location with how much was played there. */
export function LocationItem({ location, onTap }: { location: LocationState; onTap: () => void }) {
  const texts = useTexts();
  // A count of null leaves the second line out, while 0 is still shown. With 12 plays, the 0 in
  // the text is replaced by 12.
  const { name, countPlays } = location;
  // The icon's colour is derived from this one, so that it stands out on it.
  const color = LocationState.getColor(location);
  return (
    <ListItemButton onClick={onTap} className={css.location}>
      <div className={css.icon} style={{ backgroundColor: color, color: contrastColor(color) }}>
        <Icon name={ResIcons.location} size={22} />
      </div>
      <div className="texts">
        <Typography variant="headline5" component="div" noWrap>
          {noInfoIfIsEmpty(texts, name)}
        </Typography>
        {countPlays !== null && (
          <Typography variant="small" component="div">
            {texts.replaceText('count_plays', '0', countPlays)}
          </Typography>
        )}
      </div>
    </ListItemButton>
  );
}
