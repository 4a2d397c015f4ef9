/*
 * Shows the section with the game nights: a loading sign, an invitation to add the first one, or
 * the card of the active night followed by the filter and the list. Data come from one view model,
 * and taps go back to its operations or to helpers that navigate and ask for confirmation. Filter
 * gets the same model, so a toggle there changes what the list here receives on the next render.
 */
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { PlayerState } from '#/models/player_state';
import { ResIcons } from '#/res/res_icons';
import { ActiveMettingItem } from '#/ui/mettings/active_metting_item';
import { addMetting } from '#/ui/mettings/add_metting';
import { MettingItem } from '#/ui/mettings/metting_item';
import css from '#/ui/mettings/mettings_container.module.css';
import { openMetting } from '#/ui/mettings/open_metting';
import { MettingsContainerViewModel } from '#/ui/mettings/viewmodels/mettings_container_view_model';
import { askToFinishMetting, logMettingPlay } from '#/ui/widgets/competition/metting_actions';
import { ActionButtonDialog } from '#/ui/widgets/dialog/action_button_dialog';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loading } from '#/ui/widgets/frames/loading';
import { Message } from '#/ui/widgets/frames/message';
import { ScrollBox } from '#/ui/widgets/frames/scroll_box';
import { LongList } from '#/ui/widgets/lists/long_list';
import { PlayerAvatar } from '#/ui/widgets/players/avatars';

/** The game nights: the one under way, those to come and those that are over. */
export function MettingsContainer() {
  const app = useApp();
  const { texts } = app;
  const model = useViewModel(MettingsContainerViewModel);
  const { activeMetting, mettings } = model;
  // Null means that the nights haven't been read yet, which is different from an empty list. This
  // check has to come first: without it the page could claim to be empty while loading, and
  // `mettings.length` below would fail.
  if (mettings === null) return <Loading />;
  // This case replaces the whole page, filter included. An empty `mettings` further down replaces
  // just the list, so the filter buttons stay within reach and the user can bring hidden nights
  // back.
  if (model.isEmpty) {
    return (
      <Message message={texts.text('empty_mettings_message')} picture={ResIcons.metting}>
        <Button variant="contained" onClick={() => addMetting(app)}>
          {texts.text('new_metting')}
        </Button>
      </Message>
    );
  }
  // The active night has a card of its own above the filter, so it stays visible whichever kinds
  // are switched off. When the list is empty, the message depends on isFiltered: nights may be
  // hidden, or there may be none to list. Rows are keyed by id, which keeps a row tied to its
  // night when the order changes.
  return (
    <ScrollBox>
      <div className={css.mettings}>
        {activeMetting && (
          <ActiveMettingItem
            metting={activeMetting}
            isAddingPlay={model.isAddingPlay}
            onTap={() => openMetting(app, activeMetting)}
            onCreatePlay={() => logMettingPlay(app, model, activeMetting)}
            onFinish={() => askToFinishMetting(app, model, activeMetting)}
          />
        )}
        <Filter model={model} />
        {mettings.length === 0 ? (
          <Typography variant="normal" component="p" align="center" className={css.nothing}>
            {texts.text(model.isFiltered ? 'hidden_mettings_msg' : 'empty_message')}
          </Typography>
        ) : (
          <LongList items={mettings} rowHeight={84} rowKey={({ id }) => id}>
            {metting => (
              <MettingItem
                metting={metting}
                onTap={() => openMetting(app, metting)}
                onActivate={() => model.activateMetting(metting)}
              />
            )}
          </LongList>
        )}
      </div>
    </ScrollBox>
  );
}

/**
 * The state and the operations of the view model together, derived from its functions so that the
 * type follows when they change.
 */
type FilterProps = {
  model: ReturnType<typeof MettingsContainerViewModel.select> &
    ReturnType<typeof MettingsContainerViewModel.operations>;
};

/** Tells how many there are of each kind, and which of them the list shows. */
function Filter({ model }: FilterProps) {
  const { texts } = useApp();
  // The user's avatar and name fill the place of the active card: they appear only when no night
  // is under way and the user is known.
  const { me, activeMetting } = model;
  // Each button is both a count and a switch: its text carries the number, `selected` tells
  // whether that kind is listed. The toggles are passed as bare functions, so they must work
  // without `this`.
  return (
    <div className={css.filter}>
      {me && !activeMetting && (
        <>
          <PlayerAvatar player={me} size={64} />
          <Typography variant="big" component="p" noWrap className={css.name}>
            {PlayerState.getName(texts, me)}
          </Typography>
        </>
      )}
      <div className={css.counts}>
        <ActionButtonDialog
          filters
          small
          selected={model.pending}
          text={texts.replaceText('count_pending', '0', model.countPending)}
          onPressed={model.togglePending}
        />
        <ActionButtonDialog
          filters
          small
          selected={model.completed}
          text={texts.replaceText('count_mettings_over', '0', model.countCompleted)}
          onPressed={model.toggleCompleted}
        />
      </div>
    </div>
  );
}
