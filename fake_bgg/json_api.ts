import { Hono } from 'hono';
import { chance } from '#/extensions/chance';
import { dayBefore } from './accounts';
import { allMechanics, artists, designers, type Game, type Link, publishers } from './games';
import { gamePath, imagePath, slug, type World } from './world';
import { originOf } from './xml_api';

const languages = [
  { languageid: '2184', name: 'English' },
  { languageid: '2188', name: 'German' },
  { languageid: '2203', name: 'Spanish' },
];

const languageName = (id: string) => languages.find(each => each.languageid === id)?.name ?? '';

/** The richer pages of companies, people and mechanics, and what people have added to a game. */
export function jsonApi(world: World): Hono {
  const app = new Hono();

  app.get('/geekitems', c => {
    const id = Number(c.req.query('objectid'));
    const type = c.req.query('objecttype') ?? '';
    const found = linkedItem(world, type, id);
    if (!found) return c.json({ message: 'Not found' }, 404);
    return c.json({
      item: {
        itemid: id,
        objectid: id,
        href: `/boardgame${type.replace('boardgame', '')}/${id}/${slug(found.name)}`,
        name: found.name,
        description: `<p>${found.name} has been part of the hobby for a long time.</p>`,
        imageurl: `${originOf(c)}/img/thumbnail/${5000 + id}.png`,
        links: found.links,
      },
    });
  });

  app.get('/geekitem/recs', c => {
    const game = world.games.get(Number(c.req.query('objectid')));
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
    const id = Number(c.req.query('objectid'));
    const captions = ['The box', 'Set up for four', 'After the last round', 'Our painted pawns'];
    const images = captions.map((caption, i) => ({
      caption,
      imageurl_lg: `${originOf(c)}/img/image/${id * 10 + i}.png`,
      imageurl: `${originOf(c)}/img/thumbnail/${id * 10 + i}.png`,
      user: user(i),
    }));
    return c.json({ images: world.games.has(id) ? images : [] });
  });

  app.get('/videos', c => {
    const game = world.games.get(Number(c.req.query('objectid')));
    const videos = game ? videosOf(game, originOf(c)) : [];
    return c.json(page('videos', videos, c.req.query('languageid')));
  });

  app.get('/videos/:id', c => {
    const id = c.req.param('id');
    return c.json({
      videoid: Number(id),
      gallery: 'instructional',
      title: 'How to play',
      description: '',
      postdate: dayBefore(100),
      href: `/video/${id}`,
      size: '',
      video: { host: Number(id) % 3 === 0 ? 'vimeo' : 'youtube', id: `invented-${id}` },
    });
  });

  app.get('/files', c => {
    const game = world.games.get(Number(c.req.query('objectid')));
    return c.json(page('files', game ? filesOf(game) : [], c.req.query('languageid')));
  });

  app.get('/filepages/:id/files', c => {
    const id = Number(c.req.param('id'));
    const file = (i: number, filename: string) => ({
      links: [{ rel: 'self', uri: `/api/files/${id * 10 + i}` }],
      type: 'files',
      id: String(id * 10 + i),
      filename,
      filepageid: id,
      postdate: dayBefore(200 - i),
      approvedate: dayBefore(199 - i),
      uploader: 1004,
      downloadCount: 321,
      size: 482_000 + i,
      description: i === 0 ? 'For A4 paper' : 'For letter paper',
    });
    return c.json({ files: [file(0, 'summary-a4.pdf'), file(1, 'summary-letter.pdf')] });
  });

  return app;
}

const gameLinks = (games: readonly Game[]) =>
  games.map(game => ({
    objecttype: 'thing',
    objectid: String(game.id),
    href: gamePath(game),
    name: game.name,
  }));

/** A kind of link without any game is left out, as the service does. */
function linkedItem(world: World, type: string, id: number) {
  const games = [...world.games.values()];
  const having = (list: 'designers' | 'artists' | 'publishers' | 'mechanics') =>
    gameLinks(games.filter(game => game[list].some(link => link.id === id)));
  const found = (list: readonly Link[]) => list.find(each => each.id === id);
  if (type === 'company') {
    const company = found(publishers);
    return company && { name: company.name, links: { boardgame: having('publishers') } };
  }
  if (type === 'boardgamemechanic') {
    const mechanic = found(allMechanics);
    return mechanic && { name: mechanic.name, links: { boardgame: having('mechanics') } };
  }
  const person = type === 'person' ? found([...designers, ...artists]) : undefined;
  if (!person) return undefined;
  const links = { boardgamedesigner: having('designers'), boardgameartist: having('artists') };
  return {
    name: person.name,
    links: Object.fromEntries(Object.entries(links).filter(([, list]) => list.length > 0)),
  };
}

const user = (i: number) => ({
  username: ['nora', 'alexwood', 'old_hatter'][i % 3] ?? '',
  avatar: '',
  avatarfile: '',
});

/** The languages are those of all entries, whatever the list is narrowed to. */
function page<T extends { languageid: string }>(
  name: 'videos' | 'files',
  entries: readonly T[],
  languageid: string | undefined,
) {
  const shown = entries.filter(each => !languageid || each.languageid === languageid);
  const used = languages.filter(each =>
    entries.some(({ languageid }) => languageid === each.languageid),
  );
  return { [name]: shown, config: { endPage: 1, numitems: shown.length, languages: used } };
}

function videosOf(game: Game, origin: string) {
  const titles = ['How to play', 'Our first impressions', 'So spielt man es', 'Así se juega'];
  return titles.map((title, i) => {
    const languageid = ['2184', '2184', '2188', '2203'][i] ?? '2184';
    const id = game.id * 10 + i;
    return {
      videoid: String(id),
      gallery: i === 1 ? 'review' : 'instructional',
      size: '',
      title: `${game.name}: ${title}`,
      postdate: dayBefore(40 * (i + 1)),
      languageid,
      numrecommend: String(chance(id).between(0, 90)),
      numcomments: String(i),
      href: `/video/${id}/${slug(title)}`,
      language: languageName(languageid),
      images: {
        square: `${origin}/img/thumbnail/${id}.png`,
        thumb: `${origin}/img/thumbnail/${id}.png`,
      },
      user: user(i),
    };
  });
}

function filesOf(game: Game) {
  const titles = ['Rules summary on one page', 'Kurzregel', 'Score sheet'];
  return titles.map((title, i) => {
    const languageid = i === 1 ? '2188' : '2184';
    const id = game.id * 10 + i;
    return {
      filepageid: String(id),
      fileid: String(id * 10),
      filename: `${slug(title)}.pdf`,
      title,
      postdate: dayBefore(60 * (i + 1)),
      numpositive: String(chance(id).between(0, 50)),
      language: languageName(languageid),
      size: '482000',
      languageid,
      href: `/filepage/${id}/${slug(title)}`,
      numcomments: '0',
      description: { rendered: `<p>${title}</p>` },
    };
  });
}
