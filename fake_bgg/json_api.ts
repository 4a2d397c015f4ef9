/*
 * Serves JSON about credits, recommendations, images, videos and files, all read from the world
 * without changing it. Most handlers turn the id in the query into a game and let a helper shape
 * the answer. An unknown game leads to an empty list, whereas an unknown credit is a 404.
 */
import { Hono } from 'hono';
import { creditPage } from './credits';
import { downloadsOf, filesOf, imagesOf, mediaPage, videoOf, videosOf } from './game_media';
import { gamePath, imagePath, type World } from './world';
import { originOf } from './xml_api';

/** The richer pages of companies, people and mechanics, and what people have added to a game. */
export function jsonApi(world: World): Hono {
  const app = new Hono();
  // A missing id or one that is no number becomes NaN, which is no key of the map, so the result
  // is undefined.
  const gameOf = (id: string | undefined) => world.games.get(Number(id));

  app.get('/geekitems', c => {
    const { objecttype = '', objectid } = c.req.query();
    const item = creditPage(world, objecttype, Number(objectid), originOf(c));
    return item ? c.json({ item }) : c.json({ message: 'Not found' }, 404);
  });

  app.get('/geekitem/recs', c => {
    const game = gameOf(c.req.query('objectid'));
    // These are the first twelve base games of the same family in the map's order, not the best
    // rated. Without a game the family is undefined and matches none.
    const related = [...world.games.values()]
      .filter(each => each !== game && each.type === 'boardgame' && each.family === game?.family)
      .slice(0, 12);
    return c.json({
      recs: related.map(each => ({
        description: '',
        rating: each.average,
        ...(each.rank !== null && { rank: each.rank }),
        yearpublished: String(each.year),
        image: {
          src: originOf(c) + imagePath(each, 'thumbnail'),
          'src@2x': originOf(c) + imagePath(each, 'image'),
        },
        item: { id: String(each.id), href: gamePath(each), name: each.name },
      })),
    });
  });

  app.get('/images', c => {
    const game = gameOf(c.req.query('objectid'));
    return c.json({ images: game ? imagesOf(game, originOf(c)) : [] });
  });

  app.get('/videos', c => {
    const game = gameOf(c.req.query('objectid'));
    const videos = game ? videosOf(game, originOf(c)) : [];
    return c.json(mediaPage('videos', videos, c.req.query('languageid')));
  });
  app.get('/videos/:id', c => c.json(videoOf(Number(c.req.param('id')))));

  app.get('/files', c => {
    const game = gameOf(c.req.query('objectid'));
    return c.json(mediaPage('files', game ? filesOf(game) : [], c.req.query('languageid')));
  });
  app.get('/filepages/:id/files', c => c.json({ files: downloadsOf(Number(c.req.param('id'))) }));

  return app;
}
