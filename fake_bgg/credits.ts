import { aboutMaker } from './forum_texts';
import { allMechanics, artists, designers, type Game, type Link, publishers } from './games';
import { gamePath, slug, type World } from './world';

/** The page of a company, a person or a mechanic, with the games that lead to it. */
export function creditPage(world: World, type: string, id: number, origin: string) {
  const found = findCredit([...world.games.values()], type, id);
  if (!found) return null;
  // Pictures do get lost, also those of people.
  const picture = id % 5 === 4 ? 301 : 5000 + id;
  return {
    itemid: id,
    objectid: id,
    href: `/boardgame${type.replace('boardgame', '')}/${id}/${slug(found.name)}`,
    name: found.name,
    description: aboutMaker(found.name),
    imageurl: `${origin}/img/thumbnail/${picture}.png`,
    // A kind of link without any entry is left out, as the service does.
    links: Object.fromEntries(Object.entries(found.links).filter(([, list]) => list.length > 0)),
  };
}

function findCredit(games: readonly Game[], type: string, id: number) {
  const having = (list: 'designers' | 'artists' | 'publishers' | 'mechanics') =>
    games.filter(game => game[list].some(link => link.id === id));
  const pageOf = (list: readonly Link[], links: Readonly<Record<string, readonly object[]>>) => {
    const name = list.find(each => each.id === id)?.name;
    return name === undefined ? null : { name, links };
  };
  if (type === 'company') {
    const published = having('publishers');
    return pageOf(publishers, {
      boardgame: gameLinks(published),
      boardgameaccessory: published.flatMap(({ accessories }) => accessories.map(accessoryLink)),
    });
  }
  if (type === 'boardgamemechanic') {
    return pageOf(allMechanics, { boardgame: gameLinks(having('mechanics')) });
  }
  if (type !== 'person') return null;
  return pageOf([...designers, ...artists], {
    boardgamedesigner: gameLinks(having('designers')),
    boardgameartist: gameLinks(having('artists')),
  });
}

const gameLinks = (games: readonly Game[]) =>
  games.map(game => ({
    objecttype: 'thing',
    objectid: String(game.id),
    href: gamePath(game),
    name: game.name,
  }));

const accessoryLink = ({ id, name }: Link) => ({
  objecttype: 'thing',
  objectid: String(id),
  href: `/boardgameaccessory/${id}/${slug(name)}`,
  name,
});
