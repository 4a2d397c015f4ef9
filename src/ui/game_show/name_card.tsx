/*
 * Shows the head of a game's page and lets the user rename a local game by tapping its name.
 * Renaming takes one of two ways: free text for a game without a BGG id, or a choice among the
 * names that the model fetches for one with an id. Both end in the model's `updateName`, and only
 * with a name that is not empty. Figures without a value are left out, while a missing average is
 * shown as a dash.
 */
import { useApp } from '#/app/app';
import { showSnackbar } from '#/app/feedback';
import { useTheme } from '#/app/theme';
import { toDecimalText } from '#/extensions/double';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { GameState } from '#/models/game_state';
import type { IconName } from '#/res/res_icons';
import css from '#/ui/game_show/name_card.module.css';
import type { GameShowModel } from '#/ui/game_show/viewmodels/game_show_container_view_model';
import { HexagonBackground } from '#/ui/widgets/decoration/hexagon_background';
import { SelectListDialog } from '#/ui/widgets/dialog/select_list_dialog';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { getGameColor } from '#/ui/widgets/games/game_color';
import { EditTextDialog } from '#/ui/widgets/inputs/edit_text_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';
import { Label } from '#/ui/widgets/texts/label';

/** The facts that people ask for first: name, number of players and duration. */
export function NameCard({ game, model }: { game: GameState; model: GameShowModel }) {
  const app = useApp();
  const { navigator, texts } = app;
  const { hasBGGId, local } = model;
  const color = getGameColor(game, useTheme());
  // An average of 0 counts as missing, just like null, and gives the dash.
  const average = game.average ? toDecimalText(texts, game.average) : '–';

  const rename = async () => {
    // Without a BGG id there are no alternate names to ask for, so the user types one. Closing the
    // dialog or leaving the field empty keeps the old name.
    if (!hasBGGId) {
      const name = await navigator.push(EditTextDialog, { icon: 'edit', defaultName: game.name });
      if (name) await model.updateName(name);
      return;
    }
    const names = await model.getAlternateNames();
    // An empty list is taken as no answer from BGG and reported as an error, unlike the case
    // below, where names came but none differs.
    if (names.length === 0) {
      return showSnackbar(app, texts.text('bgg_no_answer'), { error: true });
    }
    // One differing name is enough to open the dialog. The current name is not removed from the
    // list, so positions keep matching `names`.
    if (names.every(name => name === game.name)) {
      return showSnackbar(app, texts.text('no_other_name'));
    }
    const title = texts.text('game_name');
    const position = await navigator.push(SelectListDialog, { title, items: names });
    // The dialog gives a position, and 0 is a valid one for the first name. Hence the comparison
    // with null; a test for truthiness would ignore that choice.
    const name = position === null ? undefined : names[position];
    if (name) await model.updateName(name);
  };

  // Only for display: an empty name is replaced by a text here, while renaming starts from the
  // real `game.name`.
  const name = noInfoIfIsEmpty(texts, game.name);
  return (
    <div className={css.card}>
      {hasBGGId && (
        <HexagonBackground color={color}>
          <Typography
            variant="headline5"
            role="img"
            aria-label={texts.withValue('average', average)}
          >
            {average}
          </Typography>
        </HexagonBackground>
      )}
      <div className={css.texts}>
        <Typography variant="titleGame" component="h1" className={css.name}>
          {local ? (
            <ButtonBase aria-description={texts.text('edit')} onClick={rename}>
              {name}
            </ButtonBase>
          ) : (
            name
          )}
        </Typography>
        {game.designers && <Typography variant="small">{game.designers}</Typography>}
        <div className={css.figures}>
          <Figure
            icon="supervisor_account"
            value={game.maxPlayers && GameState.getHumanFriendlyPlayers(game)}
          />
          <Figure
            icon="timer"
            value={
              game.maxPlayTime &&
              texts.replaceText('number_mins', '0', GameState.getHumanFriendlyTime(game))
            }
          />
          {game.expansion && (
            <Label color={color} nano>
              {texts.text('expansion')}
            </Label>
          )}
        </div>
      </div>
    </div>
  );
}

/**
 * `Boolean` matters because React prints a bare 0. With `maxPlayers` at 0 the value is 0, and
 * `value && …` would put that digit on the card, whereas false renders nothing.
 */
const Figure = ({ icon, value }: { icon: IconName; value: string | number | null }) =>
  Boolean(value) && (
    <Typography variant="normal" className={css.figure}>
      <Icon name={icon} size={18} />
      {value}
    </Typography>
  );
