import { LocationState } from '#/models/location_state';
import css from '#/ui/widgets/locations/location_color.module.css';

/** Stands for a location beside its name. */
export const LocationColor = ({ location }: { location: LocationState }) => (
  <span className={css.color} style={{ backgroundColor: LocationState.getColor(location) }} />
);
