/*
 * Shows what BGG has on a game beyond its facts: pictures, videos, files, forums and related
 * games. Each section reads a list that the model holds and gives taps back to the model or to a
 * hook that opens the page, so nothing is fetched here directly. Videos and files share the
 * `Languages` filter, which asks the model for a new list instead of filtering the one on show. A
 * list that turns out empty is replaced by, or followed by, the same message. Labels take the
 * game's dominant color, with the theme's primary color as a substitute.
 */
import { clsx } from 'clsx';
import { useApp, useTexts } from '#/app/app';
import { launchUrlOrShowSnackbar, showSnackbar } from '#/app/feedback';
import { useTheme } from '#/app/theme';
import { getPostDay } from '#/extensions/post_day';
import { toColor } from '#/extensions/string';
import type { Problem } from '#/lists/ask_bgg';
import type {
  BoardGameConfigLanguage,
  BoardGameVideo,
} from '#/models/bgg_board_game/board_game_media';
import { ResData } from '#/res/res_data';
import { languageName, listLanguages } from '#/ui/game_show/language_names';
import css from '#/ui/game_show/media_sections.module.css';
import { useOpenBGGGame } from '#/ui/game_show/open_bgg_game';
import { SectionRow } from '#/ui/game_show/section_row';
import type { GameSectionProps } from '#/ui/game_show/sections';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { List } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { SelectField } from '#/ui/widgets/inputs/select_field';
import { Icon } from '#/ui/widgets/pictures/icon';
import { PictureGrid } from '#/ui/widgets/pictures/picture_grid';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';
import { textOfHtml } from '#/ui/widgets/texts/bgg_html';
import { Label } from '#/ui/widgets/texts/label';

/** The pictures that users of BGG posted, the most popular first. */
export function ImagesSection({ model: { gamePhotos } }: GameSectionProps) {
  const texts = useTexts();
  // Missing photos and an empty list both end in the message. In the gallery the large address is
  // preferred, and the normal one steps in when the large one is empty.
  const photos = gamePhotos?.images ?? [];
  if (photos.length === 0) return <Message message={texts.text('nothing_on_bgg')} />;
  return (
    <PictureGrid
      pictures={photos}
      toItem={({ imageurl, imageurlLg, caption, user }, index) => ({
        tag: String(index),
        image: imageurlLg || imageurl,
        imageState: null,
        content: {
          username: user.username,
          caption,
          avatar: ResData.getBGGAvatar(user.avatarfile),
          link: ResData.getBGGLink(`/user/${encodeURIComponent(user.username)}`) ?? '',
        },
      })}
    >
      {({ imageurl }) => <BoardGameThumbImage url={imageurl} />}
    </PictureGrid>
  );
}

/**
 * The filter stays above the list even when the chosen language has no videos, so the user can
 * switch back. The message needs a loaded list of length 0; while `videos` is missing the
 * comparison is with undefined and nothing is shown.
 */
export function VideosSection({ model }: GameSectionProps) {
  const app = useApp();
  const { texts } = app;
  const { videos, languageVideos } = model;
  // The address of a video is not part of the list's entry as used here. It is asked from the
  // model at the tap, and the launch waits for it.
  const open = async (video: BoardGameVideo) =>
    launchUrlOrShowSnackbar(app, await model.getVideoUrl(video));
  return (
    <div className={css.videos}>
      <Languages
        languages={videos?.config.languages ?? []}
        selected={languageVideos}
        onSelected={model.loadVideosByLanguage}
      />
      {videos?.videos.map(video => (
        <GameVideoView key={video.videoid} video={video} onTap={open} />
      ))}
      {videos?.videos.length === 0 && <Message message={texts.text('nothing_on_bgg')} />}
    </div>
  );
}

type LanguagesProps = {
  languages: readonly BoardGameConfigLanguage[];
  selected: BoardGameConfigLanguage | null;
  /**
   * Gives back a problem, whose value is the key of the text to show, or something falsy when the
   * new list has arrived.
   */
  onSelected: (language: BoardGameConfigLanguage) => Promise<Problem>;
};

/** Limits the list to one language. */
function Languages({ languages, selected, onSelected }: LanguagesProps) {
  const app = useApp();
  const { texts } = app;
  // With one language or none there is nothing to choose. This also covers the time before
  // loading, when the callers pass an empty list.
  if (languages.length <= 1) return null;
  const choose = async (id: string) => {
    // Stands for no limit. The first choice of the field has the id '', which matches no language
    // with a real id, so the search below falls back to this object. The field shows that same
    // first choice when `selected` is null.
    const all = { languageid: '', name: '' };
    // Searched in the list as it came in, not in the translated one that the field shows. So the
    // model gets "German" as the name even where the user picked "Deutsch".
    const problem = await onSelected(languages.find(({ languageid }) => languageid === id) ?? all);
    if (problem) showSnackbar(app, texts.text(problem), { error: true });
  };
  return (
    <SelectField
      label={texts.text('language')}
      choices={[
        ['', texts.text('all')],
        ...listLanguages(texts, languages).map(
          ({ languageid, name }) => [languageid, name] as const,
        ),
      ]}
      value={selected?.languageid ?? ''}
      onChanged={choose}
    />
  );
}

/** Rules, summaries and more that users of BGG offer to download. */
export function FilesSection({ game, model }: GameSectionProps) {
  const texts = useTexts();
  const { primary } = useTheme();
  // Both are empty until the files have loaded, and the optional chaining below then leaves out
  // the list entries and the message. An existing list without entries shows the message under the
  // filter.
  const { files, languageFiles } = model;
  // `toColor` may give nothing for a game without a usable color, and the label still needs one.
  const color = toColor(game.dominantColor) ?? primary;
  return (
    <>
      <div className={css.filter}>
        <Languages
          languages={files?.config.languages ?? []}
          selected={languageFiles}
          onSelected={model.loadFilesByLanguage}
        />
      </div>
      <List>
        {files?.files.map(file => (
          <SectionRow
            key={file.filepageid}
            leading={<FileType filename={file.filename} />}
            title={file.title}
            onTap={() => model.selectFile(file)}
          >
            <div className={css.line}>
              <Typography variant="small" className={css.date}>
                {[languageName(texts, file.language), getPostDay(texts, file.postdate)]
                  .filter(Boolean)
                  .join(' · ')}
              </Typography>
              <Label color={color} nano>
                +{file.numpositive}
              </Label>
            </div>
          </SectionRow>
        ))}
      </List>
      {files?.files.length === 0 && <Message message={texts.text('nothing_on_bgg')} />}
    </>
  );
}

function FileType({ filename }: { filename: string }) {
  // Takes the letters, digits or underscores after the last dot, if the name ends with them:
  // "rules.v2.pdf" gives "pdf", shown as PDF. A name such as "README" does not match, so `exec`
  // returns null, the empty array leaves `type` undefined and the icon is shown.
  const [, type] = /\.(\w+)$/.exec(filename) ?? [];
  return (
    <div className={css.fileType}>
      {type ? <Label nano>{type.toUpperCase()}</Label> : <Icon name="file_present" />}
    </div>
  );
}

/** BGG's forums about the game. */
export function ForumsSection({ game, model }: GameSectionProps) {
  const texts = useTexts();
  const { primary } = useTheme();
  // Null and an empty list are treated alike. The forum's description is HTML, so it is turned
  // into plain text before it goes into the row.
  const forums = model.forums ?? [];
  if (forums.length === 0) return <Message message={texts.text('nothing_on_bgg')} />;
  return (
    <List>
      {forums.map(forum => (
        <SectionRow
          key={forum.id}
          leading={<Icon name="forum" />}
          title={forum.title}
          onTap={() => model.selectForum(forum)}
        >
          <Typography variant="small" component="p" className={css.description}>
            {textOfHtml(forum.description)}
          </Typography>
          <div className={css.threads}>
            <Label color={toColor(game.dominantColor) ?? primary} nano>
              {texts.replaceText('count_threads', '0', forum.numThreads)}
            </Label>
          </div>
        </SectionRow>
      ))}
    </List>
  );
}

function GameVideoView({
  video,
  onTap,
}: {
  video: BoardGameVideo;
  /**
   * The result is ignored, which lets the caller pass an async function.
   */
  onTap: (video: BoardGameVideo) => unknown;
}) {
  const texts = useTexts();
  // The two figures are hidden from screen readers, as bare numbers beside icons would be read out
  // without their meaning. The language label appears only if the video names one.
  const { title, images, language, numcomments, numrecommend } = video;
  return (
    <ButtonBase onClick={() => onTap(video)} className={css.video}>
      <div className={css.preview}>
        <div className={css.picture}>
          <BoardGameThumbImage url={images.thumb} />
        </div>
        <div className={css.play}>
          <Icon name="play_arrow" size={36} />
        </div>
      </div>
      <Typography variant="headline5" component="div">
        {title}
      </Typography>
      <div className={clsx('small', css.figures)}>
        {language && <Label nano>{languageName(texts, language)}</Label>}
        <span aria-hidden className={css.comments}>
          {numcomments}
        </span>
        <Icon name="comment" size={18} />
        <span aria-hidden className={css.recommendations}>
          {numrecommend}
        </span>
        <Icon name="recommend" size={18} />
      </div>
    </ButtonBase>
  );
}

/** Games that fans of this one also like. */
export function FansAlsoLikeSection({ game, model }: GameSectionProps) {
  const texts = useTexts();
  const { primary } = useTheme();
  // `opening` is other than null while a tapped game is on its way, and the list is marked as busy
  // for that time.
  const { opening, open } = useOpenBGGGame();
  // The ids are turned into numbers at the tap, since the opening function expects a numeric BGG
  // id. A rank of 0 means no label, because only ranks above 0 are shown.
  const games = model.relatedGames ?? [];
  if (games.length === 0) return <Message message={texts.text('nothing_on_bgg')} />;
  return (
    <List aria-busy={opening !== null}>
      {games.map(({ item, image, yearpublished, rank }) => (
        <SectionRow
          key={item.id}
          leading={<BoardGameThumbImage url={image.src2x} size={64} />}
          title={item.name}
          onTap={() => open(Number(item.id))}
        >
          <div className={css.line}>
            <Typography variant="small">{yearpublished}</Typography>
            {rank > 0 && (
              <Label color={toColor(game.dominantColor) ?? primary} nano>
                {texts.withValue('rank', rank)}
              </Label>
            )}
          </div>
        </SectionRow>
      ))}
    </List>
  );
}
