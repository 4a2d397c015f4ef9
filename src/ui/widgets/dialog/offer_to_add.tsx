import { useTexts } from '#/app/app';
import { ResIcons } from '#/res/res_icons';
import { Button } from '#/ui/widgets/elements/buttons';
import { Message } from '#/ui/widgets/frames/message';

/** The kinds of items that a dialog can offer to add, with their texts. */
export const offers = {
  players: {
    icon: ResIcons.players,
    addIcon: 'person_add',
    add: 'new_player',
    nothingYet: 'no_players_msg',
    notFound: 'nobody_found_msg',
  },
  locations: {
    icon: ResIcons.location,
    addIcon: 'add_location',
    add: 'new_location',
    nothingYet: 'no_locations_msg',
    notFound: 'no_location_found_msg',
  },
  games: {
    icon: ResIcons.games,
    addIcon: 'add',
    add: 'create_game',
    nothingYet: 'no_games_yet_msg',
    notFound: 'no_game_found_msg',
  },
} as const;

type Props = {
  of: keyof typeof offers;
  /** The text of the search. */
  name: string;
  /** Replaces the usual message. */
  message?: string | undefined;
  onAdd: () => void;
};

/** Stands in place of an empty list: what is missing can be added right there, as it was typed. */
export function OfferToAdd({ of, name, message, onAdd }: Props) {
  const texts = useTexts();
  const { icon, add, nothingYet, notFound } = offers[of];
  return (
    <Message picture={icon} message={message ?? texts.text(name ? notFound : nothingYet)}>
      <Button variant="contained" onClick={onAdd}>
        {name ? texts.replaceText('add_item', '%%NAME%%', name) : texts.text(add)}
      </Button>
    </Message>
  );
}
