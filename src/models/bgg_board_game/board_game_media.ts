import * as v from 'valibot';
import { list, optionalInteger, record, text, textOr } from '#/models/bgg_board_game/json_schema';

/** Who posted a picture or a video. */
const user = record({ username: text, avatar: text, avatarfile: text });

const photo = v.pipe(
  v.object({ caption: text, imageurl_lg: text, imageurl: text, user }),
  v.transform(({ imageurl_lg: imageurlLg, ...rest }) => ({ ...rest, imageurlLg })),
  v.readonly(),
);

const photos = record({ images: list(photo) });
export type BoardGamePhotos = v.InferOutput<typeof photos>;
export const BoardGamePhotos = { fromMap: v.parser(photos) };

const language = record({ languageid: text, name: text });
export type BoardGameConfigLanguage = v.InferOutput<typeof language>;

/** How long a list is on BGG and by which languages it can be filtered. */
export const config = record({
  endPage: optionalInteger,
  numitems: optionalInteger,
  languages: list(language),
});

const videoImage = record({ square: text, thumb: text });

const video = record({
  videoid: text,
  gallery: text,
  size: textOr(''),
  title: text,
  postdate: text,
  languageid: text,
  numrecommend: textOr('0'),
  numcomments: textOr('0'),
  href: text,
  language: textOr(''),
  images: videoImage,
  user,
});
export type BoardGameVideo = v.InferOutput<typeof video>;

const videos = record({ videos: list(video), config });
export type BoardGameVideos = v.InferOutput<typeof videos>;
export const BoardGameVideos = { fromMap: v.parser(videos) };

/** The platform that shows a video ("youtube" ...) and the video's id there. */
const host = record({ host: text, id: text });

const infoVideo = record({ video: host });
export type BoardGameInfoVideo = v.InferOutput<typeof infoVideo>;
export const BoardGameInfoVideo = { fromMap: v.parser(infoVideo) };
