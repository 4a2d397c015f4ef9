/*
 * Lists the threads of the current forum, each row with its subject, author, day of the last post
 * and number of replies. While threads is null, Loaded has them fetched through the view model,
 * and the answer comes back as the model's threads. An empty array means that the fetch is done
 * and found nothing, which shows a message instead. A tap hands the thread to selectThread.
 */
import { useTexts } from '#/app/app';
import { useTheme } from '#/app/theme';
import { useViewModel } from '#/app/use_view_model';
import { getPostDay } from '#/extensions/post_day';
import { noInfoIfIsEmpty } from '#/extensions/string';
import css from '#/ui/forums/forum_show_screen.module.css';
import { ForumShowContainerViewModel } from '#/ui/forums/viewmodels/forum_show_container_view_model';
import { ListItemButton } from '#/ui/widgets/elements/list';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Screen } from '#/ui/widgets/frames/screen';
import { LongList } from '#/ui/widgets/lists/long_list';
import row from '#/ui/widgets/lists/row.module.css';
import { Label } from '#/ui/widgets/texts/label';

/** The threads of one forum of a game. */
export function ForumShowScreen() {
  const texts = useTexts();
  const { primary } = useTheme();
  const model = useViewModel(ForumShowContainerViewModel);
  const { currentForum, threads, gameColor, selectThread } = model;
  // Without a forum there is neither a title nor an id to load by. The hooks stand above this
  // return because React needs the same hooks in every render.
  if (!currentForum) return null;
  // A thread of 5 articles counts 4 replies, and Math.max keeps one of 0 articles at 0 instead of
  // -1.
  return (
    <Screen title={currentForum.title} color={gameColor}>
      <Loaded
        isLoaded={threads !== null}
        load={() => model.loadThreads(currentForum.id)}
        nothing={threads?.length === 0 && texts.text('empty_message')}
      >
        <LongList items={threads ?? []} rowHeight={80} rowKey={({ id }) => id}>
          {thread => (
            <ListItemButton onClick={() => selectThread(thread)} className={css.thread}>
              <div className={row.texts}>
                <b className="headline5 twoLines">{noInfoIfIsEmpty(texts, thread.subject)}</b>
                <div className={row.line}>
                  <span className="small oneLine">
                    {[thread.author, getPostDay(texts, thread.lastPostDate)]
                      .filter(Boolean)
                      .join(' · ')}
                  </span>
                  <span className={row.end}>
                    <Label color={gameColor ?? primary} nano>
                      {/* The first one asks, the others reply. */}
                      {texts.replaceText('count_posts', '0', Math.max(0, thread.numArticles - 1))}
                    </Label>
                  </span>
                </div>
              </div>
            </ListItemButton>
          )}
        </LongList>
      </Loaded>
    </Screen>
  );
}
