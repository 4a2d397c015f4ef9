import { inTurn } from '#/extensions/in_turn';
import type { PlayerState } from '#/models/player_state';
import {
  bySeatName,
  type Lineup,
  type Seat,
  toLineup,
  toSeats,
} from '#/ui/widgets/dialog/viewmodels/seats';

/** `team` is null while the play is not in teams. */
type PlayerChanged = (player: PlayerState, team: number | null) => Promise<unknown>;

export type LineupListeners = Readonly<{
  /** Called after every change, when what the change did to single players has been stored. */
  onChanged: (lineup: Lineup) => unknown;
  onAddPlayer?: PlayerChanged | undefined;
  onRemovePlayer?: PlayerChanged | undefined;
}>;

type Shown = Readonly<{ seats: readonly Seat[]; useTeams: boolean; storing: boolean }>;

/**
 * Composes the players of a play. Taps are never held up: whoever stores the changes gets them one
 * after the other.
 */
export class LineupEditor {
  readonly #subscribers = new Set<() => void>();
  readonly #listeners: LineupListeners;
  readonly #onFailed: (error: unknown) => void;
  #lineup: Lineup;
  #shown: Shown;

  /** When a change could not be stored, what is shown here is no longer true: `onFailed` ends it. */
  constructor(lineup: Lineup, listeners: LineupListeners, onFailed: (error: unknown) => void) {
    this.#lineup = lineup;
    this.#listeners = listeners;
    this.#onFailed = onFailed;
    this.#shown = { seats: toSeats(lineup), useTeams: lineup.useTeams, storing: false };
  }

  get shown(): Shown {
    return this.#shown;
  }

  readonly subscribe = (subscriber: () => void): (() => void) => {
    this.#subscribers.add(subscriber);
    return () => this.#subscribers.delete(subscriber);
  };

  add(players: readonly PlayerState[], team: number): void {
    const seats = players.map(player => ({ player, team }));
    this.#change([...this.#shown.seats, ...seats].sort(bySeatName));
  }

  remove(removed: Seat): void {
    this.#change(this.#shown.seats.filter(seat => seat !== removed));
  }

  /** An automa plays against everybody, so it belongs to no team. */
  setUseTeams(useTeams: boolean): void {
    const { seats } = this.#shown;
    const staying = useTeams ? seats.filter(({ player }) => !player.isAutoma) : seats;
    this.#show({ seats: staying, useTeams });
    this.#store(async () => {});
  }

  #change(seats: readonly Seat[]): void {
    const { seats: before, useTeams } = this.#shown;
    const { onAddPlayer, onRemovePlayer } = this.#listeners;
    this.#show({ seats });
    this.#store(async () => {
      for (const { player, team } of before.filter(seat => !seats.includes(seat))) {
        await onRemovePlayer?.(player, useTeams ? team : null);
      }
      for (const { player, team } of seats.filter(seat => !before.includes(seat))) {
        await onAddPlayer?.(player, useTeams ? team : null);
      }
    });
  }

  #store(storeSinglePlayers: () => Promise<void>): void {
    const { seats, useTeams } = this.#shown;
    const lineup = toLineup(seats, useTeams, this.#lineup);
    this.#lineup = lineup;
    this.#show({ storing: true });
    void inTurn('lineup', async isLast => {
      try {
        await storeSinglePlayers();
        await this.#listeners.onChanged(lineup);
      } catch (error) {
        this.#onFailed(error);
      } finally {
        if (isLast()) this.#show({ storing: false });
      }
    });
  }

  #show(changes: Partial<Shown>): void {
    this.#shown = { ...this.#shown, ...changes };
    for (const subscriber of this.#subscribers) subscriber();
  }
}
