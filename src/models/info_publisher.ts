import * as v from 'valibot';
import { pictureAddress, webAddress } from '#/models/web_address';

/** How a publisher presents one of its games on the game's page. */
export type InfoPublisher = Readonly<v.InferOutput<typeof InfoPublisher>>;

export const InfoPublisher = v.object({
  bggId: v.pipe(v.number(), v.integer(), v.minValue(1)),
  name: v.string(),
  /** The publisher's kind of games, in a few words. */
  caption: v.nullish(v.string(), null),
  image: v.pipe(webAddress, pictureAddress),
  paragraphs: v.array(v.string()),
  /** The picture leads to the video. */
  video: v.nullish(v.object({ image: v.pipe(webAddress, pictureAddress), url: webAddress }), null),
  /** The game on the publisher's own site. */
  url: v.nullish(webAddress, null),
});
