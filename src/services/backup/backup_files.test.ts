/*
 * Writes backups as JSON, ZIP and TAR, reads them back and compares the result with the rows and
 * pictures they were made of. Shared rows and a file store in memory supply the material. The
 * later tests put archives together by hand or change bytes of good ones, and expect either a
 * BackupError with its reason or a result without the entries concerned.
 */
import { inspect } from 'node:util';
import { createTar, parseTar } from 'nanotar';
import { expect, test, vi } from 'vitest';
import { GameRepository } from '#/models/repository/game_repository';
import { memoryFileStore } from '#/platform/file_store';
import { Backup, BackupError, backupLists } from '#/services/backup/backup';
import { findPictures, readBackup, writeBackup } from '#/services/backup/backup_files';
import { writeZip } from '#/services/backup/zip';

vi.spyOn(console, 'error').mockImplementation(() => {});

/**
 * Only the lists that a backup must have are given. The reader makes the others empty, so tests
 * can spread this and replace what they need.
 */
const empty = Backup.fromJson(
  '{"games":[],"players":[],"locations":[],"plays":[],"playersPlays":[]}',
);

/** The header of a tar archive has room for 100 bytes of it. */
const PHOTO = `play_5_${'ñ'.repeat(60)}.jpg`;

const game = (id: number, values: Partial<GameRepository>) => ({
  ...GameRepository.empty(),
  addedDate: '2024-03-07 20:15:00',
  ...values,
  id,
});

/**
 * Not every picture named here belongs in a backup: the https address is no file, game_4_1.jpg
 * stands in two columns but counts once, and lost.jpg is never stored. The player's path counts by
 * its last part.
 */
const rows: Backup = {
  ...empty,
  games: [
    game(3, { name: 'Ñandú "2"', average: 7, averageweight: 2.25, urlThumb: 'https://a/b.jpg' }),
    game(4, { visible: 0, urlThumb: 'game_4_1.jpg', urlImage: 'game_4_1.jpg' }),
  ],
  players: [
    {
      id: 7,
      name: 'Ana',
      color: null,
      me: 1,
      image: '/old/phone/player_7.jpg',
      bggUsername: null,
      isAnonymous: 0,
      isAutoma: 0,
    },
  ],
  finalScoring: [{ id: 1, categoryId: 2, playerId: 3, points: -12 }],
  images: [
    { id: 1, objectId: 5, imageType: 'play', image: PHOTO, date: '2024-03-07' },
    { id: 2, objectId: 5, imageType: 'play', image: 'lost.jpg', date: '2024-03-07' },
  ],
};

async function pictures() {
  const files = memoryFileStore();
  for (const name of [PHOTO, 'player_7.jpg', 'game_4_1.jpg', 'play_9.jpg']) {
    // The bytes hold the length of the name, 12 for player_7.jpg and 71 for PHOTO, so mixing up
    // these two would show. As 700 is no multiple of the 512 bytes of a tar block, padding is
    // tested too.
    await files.write(name, new Uint8Array(700).fill(name.length));
  }
  return findPictures(rows, files);
}

const json = (file: Blob) => new File([file], 'LudorinExport.json');
const bytesOf = async (file: Blob) => new Uint8Array(await file.arrayBuffer());

test('the file has every list, and reals keep their fraction', async () => {
  const text = await (await writeBackup(rows, [], 'JSON')).text();
  expect(Object.keys(JSON.parse(text))).toEqual(Object.keys(backupLists));
  expect(text).toMatch(/^\{"games":\[\{"id":3,"name":"Ñandú \\"2\\"","bggId":0,"cooperative":0,/);
  // The raw text is matched, as parsing would turn 7.0 and 7 into the same number.
  expect(text).toContain('"average":7.0,"averageweight":2.25,"rankBoardgame":null,');
  expect(text).toContain('"finalScoring":[{"id":1,"categoryId":2,"playerId":3,"points":-12.0}]');
  expect(text).toContain('"players":[{"id":7,"name":"Ana","color":null,"me":1,');
});

test('a play that stands for more plays than can be added up does not cost the log', async () => {
  // Quantities above 1e9 are lowered to it on reading, not refused: 3 stays, while 2e9 and 1e15
  // both become 1e9.
  const plays = [3, 2e9, 1e15].map((quantity, index) => ({
    id: index + 1,
    playDate: '2024-03-07',
    gameId: 1,
    quantity,
  }));
  const { rows: read } = await readBackup(text({ plays }));
  expect(read.plays.map(({ quantity }) => quantity)).toEqual([3, 1e9, 1e9]);
});

test('a long list is written without a gap', async () => {
  const locations = Array.from({ length: 4500 }, (_, id) => ({ id, name: 'x', color: null }));
  const { rows: read } = await readBackup(await writeBackup({ ...empty, locations }, [], 'JSON'));
  expect(read.locations).toEqual(locations);
});

test.each(['JSON', 'ZIP', 'TAR'] as const)(
  'a backup as %s gives back what it was made of',
  async kind => {
    const file = await writeBackup(rows, await pictures(), kind);
    expect(file.name).toMatch(new RegExp(`^LudorinExport_\\d{8}-\\d{6}\\.${kind.toLowerCase()}$`));
    const backup = await readBackup(file);
    expect(backup.rows).toEqual(rows);
    const found = await Promise.all(
      (backup.pictures ?? []).map(async ({ name, read }) => [name, await bytesOf(await read())]),
    );
    // The order is that of Backup.getPictures: players, games, then images.
    const names = kind === 'JSON' ? [] : ['player_7.jpg', 'game_4_1.jpg', PHOTO];
    expect(found).toEqual(names.map(name => [name, new Uint8Array(700).fill(name.length)]));
  },
);

test('another program reads the tar archive', async () => {
  const entries = parseTar(await bytesOf(await writeBackup(rows, await pictures(), 'TAR')));
  // The long name has to arrive whole and without an extra entry: 60 times ñ is 120 bytes in
  // UTF-8, so PHOTO takes 131.
  expect(entries.map(({ name, size, type }) => [name, type, size > 500])).toEqual(
    ['LudorinExport.json', 'player_7.jpg', 'game_4_1.jpg', PHOTO].map(name => [name, 'file', true]),
  );
});

test('archives made elsewhere are read, but no entry leaves the folder or replaces a backup', async () => {
  // Only a.jpg and e.jpg may come through, without their folders. A path that climbs up, starts at
  // the root or holds a backslash is left out, and so is the name of a backup.
  const names = [
    'photos/a.jpg',
    '../b.jpg',
    '/c.jpg',
    'x\\d.jpg',
    'LudorinExport_20240101-000000.zip',
    './e.jpg',
  ];
  const text = await (await writeBackup(rows, [], 'JSON')).text();
  const tar = createTar([
    { name: 'photos' },
    { name: 'other.json', data: '{}' },
    ...names.map(name => ({ name, data: 'x' })),
    { name: 'LudorinExport.json', data: text },
  ]);
  const zip = await writeZip([
    ...[...names, 'log/._renamed.json'].map(name => new File(['x'], name)),
    new File([text], 'log/renamed.json'),
  ]);
  for (const archive of [new Blob([new Uint8Array(tar)]), zip]) {
    const backup = await readBackup(archive);
    expect(backup.rows).toEqual(rows);
    expect(backup.pictures?.map(({ name }) => name)).toEqual(['a.jpg', 'e.jpg']);
  }
});

/** An archive whose pictures claim to have so many bytes when they are unpacked. */
async function claiming(...sizes: number[]): Promise<Blob> {
  const photos = sizes.map((_, index) => new File(['a photo'], `${index}.jpg`));
  const archive = new DataView(await (await writeZip([...photos, json(text({}))])).arrayBuffer());
  // The list of all files stands at the end, and each of its entries starts with "PK\x01\x02".
  for (let at = 0; sizes.length > 0; at++) {
    // The unpacked size stands 24 bytes after the start of such an entry, lowest byte first. The
    // photos come first in the archive, so they use up the sizes and the rows keep their true one.
    if (archive.getUint32(at) === 0x504b0102) archive.setUint32(at + 24, sizes.shift() ?? 0, true);
  }
  return new Blob([archive]);
}

/** A tar archive whose first file says that it ends where it begins. */
async function leadingBack(): Promise<Blob> {
  const bytes = await bytesOf(await writeBackup(rows, [], 'TAR'));
  const write = (text: string, at: number) => bytes.set(new TextEncoder().encode(text), at);
  // The size in a tar header is octal: -1000 is -512, which cancels the 512 bytes of the header
  // itself and leads the reader back to the same entry.
  write('-0000001000', 124);
  // The checksum counts its own eight bytes as spaces, so they are blanked before the sum is
  // taken.
  write(' '.repeat(8), 148);
  const sum = bytes.subarray(0, 512).reduce((all, byte) => all + byte, 0);
  write(sum.toString(8).padStart(6, '0'), 148);
  return new Blob([bytes]);
}

/**
 * JSON.stringify leaves out keys that are undefined, which is how a list goes missing. This must
 * stand above the table of errors that may be reported, which calls it while the file loads.
 */
const text = (change: object) => new Blob([JSON.stringify({ ...empty, ...change })]);

test.each<[string, () => Blob | Promise<Blob>, RegExp]>([
  ['no backup at all', () => new Blob(['GIF89a']), /JSON/],
  ['an empty file', () => new Blob(), /JSON/],
  ['another JSON file', () => new Blob(['[1]']), /"games"/],
  ['a missing list', () => text({ playersPlays: undefined }), /"playersPlays"/],
  ['a list that is none', () => text({ lents: {} }), /"lents"/],
  [
    'a row of the wrong kind',
    () =>
      text({
        locations: [
          { id: 1, name: 'x' },
          { id: 2, name: 3 },
        ],
      }),
    /locations\[1\]: name/,
  ],
  ['a row without an id', () => text({ locations: [{ name: 'x' }] }), /locations\[0\]: id/],
  [
    'an id after which there is hardly another',
    () => text({ locations: [{ id: Number.MAX_SAFE_INTEGER, name: 'x' }] }),
    /locations\[0\]: id/,
  ],
  [
    'an id that is there twice',
    () =>
      text({
        locations: [
          { id: 1, name: 'x' },
          { id: 1, name: 'y' },
        ],
      }),
    /locations\[1\]: id/,
  ],
  [
    'a text that is too large',
    () => new Blob(Array(101).fill(new Uint8Array(1_000_000))),
    /too large/,
  ],
  ['an archive with a huge file', () => claiming(100_000_001), /too large/],
  ['an archive that unpacks to too much', () => claiming(60_000_000, 60_000_000), /too much/],
  ['an archive that would be read for ever', leadingBack, /too early/],
  ['an archive without rows', () => writeZip([new File(['x'], 'a.jpg')]), /no backup/],
  ['an archive with other rows', () => writeZip([json(new Blob(['{}']))]), /"games"/],
])('%s is refused with its reason', async (_, file, reason) => {
  const refusal = readBackup(await file());
  await expect(refusal).rejects.toThrow(reason);
  await expect(refusal).rejects.toBeInstanceOf(BackupError);
});

test.each<[string, Blob]>([
  ['another file', new Blob(['Dear diary'])],
  ['a damaged backup', text({ locations: [{ id: 1, name: ['Dear diary'] }] })],
])('the error about %s, which may be reported, does not quote it', async (_, file) => {
  // inspect also prints the cause of an error, where a quote could hide. If the file were
  // accepted, the result would be no text and the next check would fail.
  const refusal = await readBackup(file).catch(inspect);
  expect(refusal).toContain('BackupError');
  expect(refusal).not.toContain('diary');
});

test('a file that hides how much it unpacks to is left out', async () => {
  // The photo has 7 bytes and claims 3. Only the picture is dropped; the rows are still read.
  expect((await readBackup(await claiming(3))).pictures).toEqual([]);
});

test('a zip archive that lost its end is refused, as its list of files stands there', async () => {
  const file = await writeBackup(rows, await pictures(), 'ZIP');
  await expect(readBackup(file.slice(0, -300))).rejects.toBeInstanceOf(BackupError);
});

test('wherever the rows of a zip archive are damaged, it is refused', async () => {
  const bytes = await bytesOf(await writeBackup(rows, [new File(['x'], 'a.jpg')], 'ZIP'));
  // This decoding gives one character for each byte, so the index is also the offset in the file.
  // Starting at 2 skips the "PK" that opens the archive.
  const next = new TextDecoder('latin1').decode(bytes).indexOf('PK', 2);
  const taken: number[] = [];
  for (let at = 80; at < next - 16; at++) {
    const damaged = bytes.slice();
    damaged[at] = (damaged[at] ?? 0) ^ 1;
    await readBackup(new Blob([damaged])).then(
      () => taken.push(at),
      error => expect(error).toBeInstanceOf(BackupError),
    );
  }
  // Offsets whose damage went unnoticed are gathered first, so that a failure lists them together.
  expect(taken).toEqual([]);
});
