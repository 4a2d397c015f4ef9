/*
 * Describes BGG's answers about photos and videos and reads them with `fromMap`, which throws if
 * the answer as a whole does not fit. Lists use `entries`, so one bad photo or video does not cost
 * the others. `config` is exported because the list of files carries the same block.
 */
import * as v from 'valibot';
import {
  anyText,
  entries,
  optionalInteger,
  record,
  text,
  textOr,
} from '#/models/bgg_board_game/json_schema';

/** The author of a picture or video. */
const user = v.nullish(record({ username: anyText, avatar: anyText, avatarfile: anyText }), {
  username: null,
  avatar: null,
  avatarfile: null,
});

/**
 * `imageurl` is required, and it also stands in for a large picture that is missing or empty, so
 * `imageurlLg` can be used without a check.
 */
const photo = v.pipe(
  v.object({ caption: anyText, imageurl_lg: anyText, imageurl: text, user }),
  v.transform(({ imageurl_lg: large, ...rest }) => ({
    ...rest,
    imageurlLg: large || rest.imageurl,
  })),
  v.readonly(),
);

const photos = record({ images: entries(photo) });
export type BoardGamePhotos = v.InferOutput<typeof photos>;
export const BoardGamePhotos = { fromMap: v.parser(photos) };

const language = record({ languageid: text, name: text });
export type BoardGameConfigLanguage = v.InferOutput<typeof language>;

/** How long a list is on BGG and by which languages it can be filtered. */
export const config = record({
  endPage: optionalInteger,
  numitems: optionalInteger,
  languages: entries(language),
});

/**
 * Either address may be missing and becomes "", but a video without the `images` object is
 * dropped.
 */
const videoImage = record({ square: anyText, thumb: anyText });

const video = record({
  videoid: text,
  gallery: anyText,
  size: anyText,
  title: anyText,
  postdate: anyText,
  languageid: anyText,
  numrecommend: textOr('0'),
  numcomments: textOr('0'),
  href: anyText,
  language: anyText,
  images: videoImage,
  user,
});
export type BoardGameVideo = v.InferOutput<typeof video>;

/**
 * `config` has no default: an answer without it is refused, though each field inside may be
 * missing.
 */
const videos = record({ videos: entries(video), config });
export type BoardGameVideos = v.InferOutput<typeof videos>;
export const BoardGameVideos = { fromMap: v.parser(videos) };

/** The platform that shows a video ("youtube" ...) and the video's id there. */
const host = record({ host: text, id: text });

const infoVideo = record({ video: host });
export type BoardGameInfoVideo = v.InferOutput<typeof infoVideo>;
export const BoardGameInfoVideo = { fromMap: v.parser(infoVideo) };
