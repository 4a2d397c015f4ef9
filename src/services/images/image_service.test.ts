import { afterEach, expect, test, vi } from 'vitest';
import { testTexts } from '#/localizations/test_texts';
import type { PlayState } from '#/models/play_state';
import { testGame, testPlay, testPlayer, testResult } from '#/models/test_records';
import { memoryFileStore } from '#/platform/file_store';
import type { HttpClient } from '#/platform/http_client';
import { ImageService } from '#/services/images/image_service';
import type { Painter } from '#/services/images/painter.worker';
import { useTestPainter } from '#/services/images/test_painter';

const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
let stop = () => {};
afterEach(() => {
  stop();
  errors.mockClear();
});

/** BGG has every picture but the lost ones; each holds its own address. */
function makeService(painter: Partial<Painter>) {
  stop = useTestPainter(painter);
  const fileStore = memoryFileStore();
  const client: Pick<HttpClient, 'picture'> = {
    async picture(address) {
      if (address.includes('lost')) throw new Error('404');
      return new Blob([address]);
    },
  };
  const platform = { fileStore, createHttpClient: () => client as HttpClient };
  return { service: new ImageService(platform), fileStore };
}

const game = (thumbnail: string, image: string) => ({ thumbnail, image, countPlays: null });
const options = {
  title: 'Mine',
  subtitle: null,
  caption: null,
  dark: true,
  betterQuality: false,
  padding: 10,
};

/** Tells which covers it got. */
const drawTexts = async ({ covers }: { covers: readonly (Blob | null)[] }) =>
  new Blob([(await Promise.all(covers.map(cover => cover?.text() ?? '-'))).join(' ')]);

test('covers come from BGG or the device, and those that are lost are left out', async () => {
  const { service, fileStore } = makeService({ drawGrid: drawTexts });
  await fileStore.write('game_7.jpg', 'mine');
  const games = [
    game('http://a/thumb', 'http://a/image'),
    game('http://b/thumb', 'http://b/lost'),
    game('http://c/lost', 'http://c/lost'),
    game('/old/phone/game_7.jpg', 'game_7.jpg'),
    game('http://d/thumb', 'http://d/image'),
  ];
  const file = await service.createGamesOnlyImages(games, { ...options, maxItems: 4 });
  expect(await file.text()).toBe('http://a/image http://b/thumb mine');
  expect(file.name).toMatch(/^ranking-player_\d+\.jpg$/);
  expect(await (await fileStore.read(file.name))?.text()).toBe(await file.text());
  expect(errors).toHaveBeenCalledOnce();
});

test('many covers are drawn so small that thumbnails will do, unless the user wants the best', async () => {
  const { service } = makeService({ drawMosaic: drawTexts });
  const games = Array.from({ length: 10 }, () => game('http://a/thumb', 'http://a/image'));
  const draw = async (betterQuality: boolean) => {
    const wish = { ...options, betterQuality, maxItems: 10 };
    return (await service.createGamesOnlyImagesWithOriginalSize(games, wish)).text();
  };
  expect(await draw(false)).not.toContain('image');
  expect(await draw(true)).not.toContain('thumb');
});

test('a game of a ranking has its cover or its letters, and an empty place stays empty', async () => {
  const drawRanking: Painter['drawRanking'] = async ({ games }) => {
    const places = games.map(place => place && (place.cover?.text() ?? place.letters));
    return new Blob([(await Promise.all(places)).map(text => text ?? '-').join(' ')]);
  };
  const { service } = makeService({ drawRanking });
  const named = (name: string, urlImage: string | null) =>
    testGame(1, { name, urlThumb: null, urlImage });
  const lost = named('Lost Harbour', 'http://lost');
  const games = [named('A', 'http://a'), lost, null, named('Own Game', null)];
  const ranking = { title: '', caption: '', gridSize: 3, numbered: true, dark: true };
  const drawn = await service.createRanking(games, ranking);
  expect(await drawn.text()).toBe('http://a LH - OG');
  // Without a connection hardly anything of what was chosen would be there.
  await expect(service.createRanking([lost], ranking)).rejects.toThrow('covers');
});

test('a game without a cover hangs on the Christmas tree by its name', async () => {
  const drawGreeting: Painter['drawGreeting'] = async ({ tiles }) => {
    const hung = tiles.map(({ cover, name }) => cover?.text() ?? name);
    return new Blob([(await Promise.all(hung)).join(' ')]);
  };
  const { service } = makeService({ drawGreeting });
  const games = [
    testGame(1, { name: 'Harbour', urlImage: 'http://a/image' }),
    testGame(2, { name: 'Attic' }),
  ];
  const file = await service.christmasImage(games, { title: null, caption: '' });
  expect(await file.text()).toBe('http://a/image Attic');
});

test('players who share a place stand there together, with their faces or initials', async () => {
  const drawPodium: Painter['drawPodium'] = async ({ covers, places }) => {
    const faces = await Promise.all(
      places.flatMap(place => place.faces).map(async face => face.photo?.text() ?? face.letters),
    );
    const names = places.map(place => `${place.names}: ${place.score}`);
    return new Blob([[covers.length, ...names, ...(await Promise.all(faces))].join('\n')]);
  };
  const { service, fileStore } = makeService({ drawPodium });
  await fileStore.write('player_2.jpg', 'face of Bo');
  const standing = (id: number, name: string, position: number, image: string | null = null) => ({
    player: testPlayer(id, { name, image }),
    score: 10 - position,
    position,
  });
  const file = await service.createPodium(testTexts(), {
    games: [testGame(1, { urlThumb: 'http://a' }), testGame(2, { urlThumb: 'http://lost' })],
    title: 'Winter',
    subtitle: '',
    standings: [
      standing(1, 'Ana', 1),
      standing(2, 'Bo', 1, 'player_2.jpg'),
      standing(3, 'Cy Young', 2),
    ],
    isUndecided: false,
  });
  expect((await file.text()).split('\n')).toEqual([
    '1',
    'Ana, Bo: 9 pts',
    'Cy Young: 8 pts',
    'An',
    'face of Bo',
    'CY',
  ]);
  expect(file.name).toBe('image.png');
});

test.each<[string, Partial<PlayState>, string]>([
  [
    'lowest first, and equals together',
    {
      game: testGame(1, { calculateWinner: 'LOWER_SCORES' }),
      players: [
        testResult(1, { score: 9 }),
        testResult(2, { score: 3 }),
        testResult(3, { score: 9 }),
      ],
    },
    'Player 2: 3 pts | Player 1, Player 3: 9 pts',
  ],
  [
    'each team with its own points',
    {
      players: [
        testResult(1, { team: 1, score: 20 }),
        testResult(2, { team: 2, score: 10, winner: true }),
        testResult(3, { team: 1, score: 20 }),
      ],
    },
    'Player 2: 10 pts | Player 1, Player 3: 20 pts',
  ],
  [
    'nobody first when all have lost',
    { players: [testResult(1, { winner: false }), testResult(2, { winner: false })] },
    'undecided | Player 1, Player 2: ',
  ],
  [
    'nobody first when one person has played alone and not won',
    { players: [testResult(1, { score: 9 })] },
    'undecided | Player 1: 9 pts',
  ],
])('the card of a play has %s', async (_, play, expected) => {
  const drawPodium: Painter['drawPodium'] = async ({ places, isUndecided }) => {
    const shown = places.map(({ names, score }) => `${names}: ${score}`);
    return new Blob([[...(isUndecided ? ['undecided'] : []), ...shown].join(' | ')]);
  };
  const { service } = makeService({ drawPodium });
  const file = await service.createPlayCard(testTexts(), testPlay(1, play));
  expect(await file.text()).toBe(expected);
});

test('a failure reaches whoever waits for the picture', async () => {
  const fail = async () => {
    throw new Error('Too large');
  };
  const { service, fileStore } = makeService({ drawGrid: fail, drawSummary: fail });
  const wish = { ...options, maxItems: 1 };
  await expect(service.createGamesOnlyImages([game('http://a', '')], wish)).rejects.toThrow(
    'Too large',
  );
  const result = service.createPlayerImage(testTexts(), [], { ...wish, showStats: true });
  await expect(result).rejects.toThrow('Too large');
  expect(await fileStore.list()).toEqual([]);
});

test('a photo that nobody can see is refused, but not one that cannot be made smaller', async () => {
  const photo = new File(['?'], 'a.jpg');
  for (const [name, answer] of [
    ['UnreadablePictureError', 'The source image could not be decoded'],
    ['Error', photo],
  ] as const) {
    const { service } = makeService({
      shrinkPhoto: async () => {
        throw Object.assign(new Error('The source image could not be decoded'), { name });
      },
    });
    const resized = service.resizeJpg(photo, 'LOW', 'HIGH').catch(error => error.message);
    expect(await resized).toBe(answer);
    stop();
  }
});

test('a photo is replaced only by a smaller one', async () => {
  const { service } = makeService({
    shrinkPhoto: async (photo, side, quality) => {
      if (photo.size === 0) throw new Error('No picture');
      return photo.size > side ? new Blob([`${side} ${quality}`]) : null;
    },
  });
  const resize = (size: number) =>
    service.resizeJpg(new File(['x'.repeat(size)], 'a.jpg'), 'LOW', 'HIGH');
  const smaller = await resize(2000);
  expect([smaller.name, await smaller.text()]).toEqual(['a.jpg', '1920 0.7']);
  expect((await resize(1920)).size).toBe(1920);
  expect((await resize(0)).size).toBe(0);
});

test('a cover without colours is no failure', async () => {
  const colors = {
    dominantColor: 'ff112233',
    mutedColor: null,
    darkMutedColor: null,
    width: 3,
    height: 2,
  };
  const { service } = makeService({ readPalette: async () => colors });
  expect(await service.getImagePaletteInfo('http://a')).toEqual(colors);
  expect(await service.getImagePaletteInfo('http://lost')).toBeNull();
  expect(await service.getImagePaletteInfo('')).toBeNull();
  expect(errors).toHaveBeenCalledOnce();
});

test('a photo is shared with its game', async () => {
  const { service } = makeService({
    drawPhoto: async (photo, game) => new Blob([photo, ` ${game?.name}, ${game?.description}`]),
  });
  const azul = testGame(1, { name: 'Azul', minAge: 8, urlThumb: 'http://a' });
  const file = await service.imageWithGameInformation(testTexts(), new Blob(['photo']), azul, 2);
  expect(file.name).toMatch(/^\d{16} image2\.jpg$/);
  expect(await file.text()).toBe('photo Azul, 8+');
});
