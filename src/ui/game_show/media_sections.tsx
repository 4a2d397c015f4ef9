import { useTheme } from '@mui/material';
import { useApp, useTexts } from '#/app/app';
import { launchUrlOrShowSnackbar, showSnackbar } from '#/app/feedback';
import { getPostDay } from '#/extensions/post_day';
import { toColor } from '#/extensions/string';
import type { Problem } from '#/lists/ask_bgg';
import type {
  BoardGameConfigLanguage,
  BoardGameVideo,
} from '#/models/bgg_board_game/board_game_media';
import { ResData } from '#/res/res_data';
import { useOpenBGGGame } from '#/ui/game_show/open_bgg_game';
import { SectionRow } from '#/ui/game_show/section_row';
import type { GameSectionProps } from '#/ui/game_show/sections';
import { Box } from '#/ui/widgets/elements/box';
import { ButtonBase } from '#/ui/widgets/elements/buttons';
import { List } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { fieldStyle } from '#/ui/widgets/inputs/value_field';
import { Icon } from '#/ui/widgets/pictures/icon';
import { photoGrid } from '#/ui/widgets/pictures/photo_grid';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';
import { textOfHtml } from '#/ui/widgets/texts/bgg_html';
import { Label } from '#/ui/widgets/texts/label';

/** The pictures that users of BGG posted, the most popular first. */
export function ImagesSection({ model: { gamePhotos } }: GameSectionProps) {
  const { navigator, texts } = useApp();
  const photos = gamePhotos?.images ?? [];
  const open = (initialIndex: number) =>
    navigator.push('/gallery', {
      initialIndex,
      galleryItems: photos.map(({ imageurl, imageurlLg, caption, user }, index) => ({
        tag: String(index),
        image: imageurlLg || imageurl,
        imageState: null,
        content: {
          username: user.username,
          caption,
          avatar: ResData.getBGGAvatar(user.avatarfile),
          link: ResData.getBGGLink(`/user/${encodeURIComponent(user.username)}`) ?? '',
        },
      })),
    });
  if (photos.length === 0) return <Message message={texts.text('nothing_on_bgg')} />;
  return (
    <Box sx={photoGrid}>
      {photos.map((photo, index) => (
        <ButtonBase
          key={index}
          aria-label={photo.caption || `${texts.text('photo')} ${index + 1}`}
          onClick={() => open(index)}
          sx={{ borderRadius: 2 }}
        >
          <BoardGameThumbImage url={photo.imageurl} />
        </ButtonBase>
      ))}
    </Box>
  );
}

export function VideosSection({ model }: GameSectionProps) {
  const app = useApp();
  const { texts } = app;
  const { videos, languageVideos } = model;
  const open = async (video: BoardGameVideo) =>
    launchUrlOrShowSnackbar(app, await model.getVideoUrl(video));
  return (
    <Box sx={{ p: 2, display: 'grid', gap: 3 }}>
      <Languages
        languages={videos?.config.languages ?? []}
        selected={languageVideos}
        onSelected={model.loadVideosByLanguage}
      />
      {videos?.videos.map(video => (
        <GameVideoView key={video.videoid} video={video} onTap={open} />
      ))}
      {videos?.videos.length === 0 && <Message message={texts.text('nothing_on_bgg')} />}
    </Box>
  );
}

type LanguagesProps = {
  languages: readonly BoardGameConfigLanguage[];
  selected: BoardGameConfigLanguage | null;
  onSelected: (language: BoardGameConfigLanguage) => Promise<Problem>;
};

/** What BGG's list is narrowed to. */
function Languages({ languages, selected, onSelected }: LanguagesProps) {
  const app = useApp();
  const { texts } = app;
  if (languages.length <= 1) return null;
  const choose = async (id: string) => {
    const all = { languageid: '', name: '' };
    const problem = await onSelected(languages.find(({ languageid }) => languageid === id) ?? all);
    if (problem) showSnackbar(app, texts.text(problem), { error: true });
  };
  return (
    <Box
      component="select"
      aria-label={texts.text('language')}
      value={selected?.languageid ?? ''}
      onChange={({ target }) => void choose(target.value)}
      sx={{ ...fieldStyle, border: 0, font: 'inherit' }}
    >
      <option value="">{texts.text('all')}</option>
      {languages.map(({ languageid, name }) => (
        <option key={languageid} value={languageid}>
          {name}
        </option>
      ))}
    </Box>
  );
}

/** Rules, summaries and more that users of BGG offer to download. */
export function FilesSection({ game, model }: GameSectionProps) {
  const texts = useTexts();
  const { palette } = useTheme();
  const { files, languageFiles } = model;
  const color = toColor(game.dominantColor) ?? palette.primary.main;
  return (
    <>
      <Box sx={{ display: 'grid', px: 2, pt: 2 }}>
        <Languages
          languages={files?.config.languages ?? []}
          selected={languageFiles}
          onSelected={model.loadFilesByLanguage}
        />
      </Box>
      <List>
        {files?.files.map(file => (
          <SectionRow
            key={file.filepageid}
            leading={<FileType filename={file.filename} />}
            title={file.title}
            onTap={() => model.selectFile(file)}
          >
            <Box sx={{ display: 'flex', alignItems: 'center', gap: 1, mt: 0.25 }}>
              <Typography variant="small" sx={{ flex: 1 }}>
                {[file.language, getPostDay(texts, file.postdate)].filter(Boolean).join(' · ')}
              </Typography>
              <Label color={color} nano>
                +{file.numpositive}
              </Label>
            </Box>
          </SectionRow>
        ))}
      </List>
      {files?.files.length === 0 && <Message message={texts.text('nothing_on_bgg')} />}
    </>
  );
}

function FileType({ filename }: { filename: string }) {
  const [, type] = /\.(\w+)$/.exec(filename) ?? [];
  return (
    <Box sx={{ display: 'grid', justifyItems: 'center', width: 44 }}>
      {type ? <Label nano>{type.toUpperCase()}</Label> : <Icon name="file_present" />}
    </Box>
  );
}

/** Where users of BGG talk about the game. */
export function ForumsSection({ game, model }: GameSectionProps) {
  const texts = useTexts();
  const { palette } = useTheme();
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
          <Typography variant="small" component="p" sx={{ m: 0, mb: 0.5 }}>
            {textOfHtml(forum.description)}
          </Typography>
          <Box sx={{ display: 'flex' }}>
            <Label color={toColor(game.dominantColor) ?? palette.primary.main} nano>
              {texts.replaceText('count_threads', '0', forum.numThreads)}
            </Label>
          </Box>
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
  onTap: (video: BoardGameVideo) => unknown;
}) {
  const { title, images, language, numcomments, numrecommend } = video;
  return (
    <ButtonBase
      onClick={() => onTap(video)}
      sx={{
        display: 'grid',
        gridTemplateColumns: '1fr',
        gap: 1,
        width: '100%',
        textAlign: 'left',
        color: 'text.secondary',
        borderRadius: 2,
      }}
    >
      <Box sx={{ display: 'grid', placeItems: 'center', '& > *': { gridArea: '1 / 1' } }}>
        <Box sx={{ width: '100%', aspectRatio: '16 / 9' }}>
          <BoardGameThumbImage url={images.thumb} />
        </Box>
        <Box sx={playMark}>
          <Icon name="play_arrow" size={36} />
        </Box>
      </Box>
      <Typography variant="headline5" component="div">
        {title}
      </Typography>
      <Box sx={{ display: 'flex', alignItems: 'center', gap: 0.5, typography: 'small' }}>
        {language && <Label nano>{language}</Label>}
        <Box sx={{ flex: 1 }} />
        <span aria-hidden>{numcomments}</span>
        <Icon name="comment" size={18} />
        <Box component="span" aria-hidden sx={{ ml: 1 }}>
          {numrecommend}
        </Box>
        <Icon name="recommend" size={18} />
      </Box>
    </ButtonBase>
  );
}

const playMark = {
  display: 'grid',
  p: 1,
  borderRadius: '50%',
  color: 'white',
  bgcolor: 'rgba(0, 0, 0, 0.6)',
};

/** What those who like this game also play. */
export function FansAlsoLikeSection({ game, model }: GameSectionProps) {
  const texts = useTexts();
  const { palette } = useTheme();
  const { opening, open } = useOpenBGGGame();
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
          <Box sx={{ display: 'flex', alignItems: 'center', gap: 1, mt: 0.25 }}>
            <Typography variant="small">{yearpublished}</Typography>
            {rank > 0 && (
              <Label color={toColor(game.dominantColor) ?? palette.primary.main} nano>
                {texts.withValue('rank', rank)}
              </Label>
            )}
          </Box>
        </SectionRow>
      ))}
    </List>
  );
}
