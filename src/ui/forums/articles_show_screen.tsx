/*
 * Shows the posts of the thread that is open in the view model, and loads them if they are not
 * there yet. `articles` is null until then, which is what tells a thread that is still loading
 * from one without posts. The actions in the title bar depend on the same state: one opens a
 * dialog about the thread, the other opens a post's link.
 */
import { useApp, useTexts } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import { getPostDay } from '#/extensions/post_day';
import type { ArticleListItemRef } from '#/models/bgg_board_game/forum_ref';
import { ResSettings } from '#/res/res_settings';
import { ResSvg } from '#/res/res_svg';
import css from '#/ui/forums/articles_show_screen.module.css';
import { ForumAIDialog } from '#/ui/forums/forum_ai_dialog';
import { ForumShowContainerViewModel } from '#/ui/forums/viewmodels/forum_show_container_view_model';
import { IconButton } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Screen } from '#/ui/widgets/frames/screen';
import { LongList } from '#/ui/widgets/lists/long_list';
import { Icon } from '#/ui/widgets/pictures/icon';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';
import { BGGHtml } from '#/ui/widgets/texts/bgg_html';

/** The posts of one thread. */
export function ArticlesShowScreen() {
  const app = useApp();
  const { navigator, texts } = app;
  const model = useViewModel(ForumShowContainerViewModel);
  const { currentThread, articles, gameColor, useAI } = model;
  // Without an open thread there is neither a title nor an id to load by, so nothing is drawn.
  if (!currentThread) return null;
  const { id, subject } = currentThread;
  // Empty while loading as well as for a thread without posts. That is why the empty message below
  // also checks that `articles` is not null.
  const posts = articles?.items ?? [];
  // Taken from the first post, so the button for the web appears once posts are loaded and the
  // first one has a link.
  const link = posts[0]?.link;
  return (
    <Screen
      title={subject}
      color={gameColor}
      actions={
        <>
          {useAI && ResSettings.assistant && id !== null && (
            <IconButton
              color="inherit"
              aria-label={texts.text('forum_ai_title')}
              onClick={() => navigator.push(ForumAIDialog, { threadId: id })}
            >
              <SvgPictureView picture={ResSvg.ai} size={24} />
            </IconButton>
          )}
          {link && (
            <IconButton
              color="inherit"
              aria-label={texts.text('view_web_bgg')}
              onClick={() => launchUrlOrShowSnackbar(app, link)}
            >
              <Icon name="open_in_new" />
            </IconButton>
          )}
        </>
      }
    >
      <Loaded
        isLoaded={articles !== null}
        load={() => model.loadArticles(id)}
        nothing={articles !== null && posts.length === 0 && texts.text('empty_message')}
      >
        <LongList items={posts} rowHeight={200} rowKey={(post: ArticleListItemRef) => post.id}>
          {post => <ArticleItem post={post} />}
        </LongList>
      </Loaded>
    </Screen>
  );
}

function ArticleItem({ post }: { post: ArticleListItemRef }) {
  const texts = useTexts();
  // A missing name or day is filtered out before joining, so the line under the subject has no
  // stray dot: with both it reads "name · day", with one just that one.
  const { subject, username, postDate, body } = post;
  return (
    <article className={css.post}>
      <Typography variant="headline5" component="h2" className={css.subject}>
        {subject}
      </Typography>
      <Typography variant="small" component="p" className={css.author}>
        {[username, getPostDay(texts, postDate)].filter(Boolean).join(' · ')}
      </Typography>
      <BGGHtml data={body} />
    </article>
  );
}
