import type { PlayRange } from '#/models/enumerations';

/** The period that a list of plays or a page of statistics covers. */
export type PlayRangeState = Readonly<{
  playRange: PlayRange;
  /** For `FROM_DAY`. */
  fromDay: string | null;
  /** For `FROM_TO_DAY`. */
  fromToDay1: string | null;
  fromToDay2: string | null;
}>;

export const PlayRangeState = {
  init: (): PlayRangeState => ({
    playRange: 'MONTHS_6',
    fromDay: null,
    fromToDay1: null,
    fromToDay2: null,
  }),
};
