import { useApp } from '#/app/app';
import { launchRulesOrShowSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import { noInfoIfIsEmpty } from '#/extensions/string';
import { BoardGameRef } from '#/models/bgg_board_game/board_game_ref';
import { RulesAIContainerViewModel } from '#/ui/assistants/viewmodels/rules_ai_container_view_model';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Screen } from '#/ui/widgets/frames/screen';
import { LongList } from '#/ui/widgets/lists/long_list';
import row from '#/ui/widgets/lists/row.module.css';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';

/** The games whose rules an assistant can be asked about. */
export function RulesScreen() {
  const app = useApp();
  const { texts } = app;
  const { chats, isLoaded, isOld, loadGames } = useViewModel(RulesAIContainerViewModel);
  return (
    <Screen title={texts.text('rules_ai')}>
      <Loaded
        isLoaded={isLoaded}
        isOld={isOld}
        load={loadGames}
        nothing={chats.length === 0 && texts.text('empty_message')}
      >
        <LongList items={chats} rowHeight={86} rowKey={({ game }) => game.id}>
          {({ game, chat }) => (
            <ListItemButton
              onClick={() => launchRulesOrShowSnackbar(app, chat)}
              className={row.pictured}
            >
              <BoardGameThumbImage url={game.thumbnail} size={70} />
              <div className={row.texts}>
                <b className="headline5 twoLines">{noInfoIfIsEmpty(texts, game.name)}</b>
                <span className="small">{BoardGameRef.getYear(game)}</span>
              </div>
            </ListItemButton>
          )}
        </LongList>
      </Loaded>
    </Screen>
  );
}
