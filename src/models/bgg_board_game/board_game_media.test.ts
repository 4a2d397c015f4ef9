/*
 * Checks how tolerant the readers of BGG's media, file and person answers are. Numbers and digit
 * texts are interchangeable, minor gaps are filled and single bad entries vanish, but an answer
 * whose main parts cannot be read raises an error.
 */
import { expect, it } from 'vitest';
import { BoardGameFilePages } from '#/models/bgg_board_game/board_game_files';
import { BoardGamePerson } from '#/models/bgg_board_game/board_game_links';
import { BoardGamePhotos, BoardGameVideos } from '#/models/bgg_board_game/board_game_media';

/**
 * Has no `size`, `language`, `numrecommend` or `numcomments`, so that the defaults show in the
 * result.
 */
const video = {
  videoid: 9,
  gallery: 'review',
  title: 'How to play',
  postdate: '2024-03-05',
  languageid: 2184,
  href: '/video/9',
  images: { square: 'a', thumb: 'b' },
  user: { username: 'nora', avatar: '', avatarfile: '' },
};

it('reads numbers and texts of digits alike, and fills in what BGG leaves out', () => {
  const { videos, config } = BoardGameVideos.fromMap({
    videos: [video],
    config: { numitems: '3', languages: null },
  });
  expect(videos).toMatchObject([
    { videoid: '9', languageid: '2184', numrecommend: '0', language: '', size: '' },
  ]);
  // `endPage` is absent and `languages` is null: the one becomes null, the other an empty list.
  expect(config).toEqual({ endPage: null, numitems: 3, languages: [] });
  const file = { id: 4, filename: 'rules.pdf', size: '1000', description: '' };
  expect(BoardGameFilePages.fromMap({ files: [file] }).files).toEqual([
    { id: '4', filename: 'rules.pdf', postdate: null, size: 1000, description: '' },
  ]);
});

it('does without what hardly matters, and without an entry that makes no sense', () => {
  const user = { username: 'nora', avatar: '', avatarfile: null };
  const photo = { caption: null, imageurl_lg: null, imageurl: 'a.jpg', user };
  // The photo without a user stays, with an empty username; the one without `imageurl` is dropped,
  // so two of three remain.
  const { images } = BoardGamePhotos.fromMap({
    images: [photo, { ...photo, user: null }, { ...photo, imageurl: null }],
  });
  expect(images).toMatchObject([
    { caption: '', imageurlLg: 'a.jpg', user: { username: 'nora', avatarfile: '' } },
    { imageurl: 'a.jpg', user: { username: '' } },
  ]);
  const link = { objecttype: 'thing', objectid: '5', href: null, name: 'Lamps' };
  const person = {
    itemid: 1,
    objectid: 1,
    href: '/a',
    name: 'Ada',
    description: null,
    imageurl: null,
  };
  // The second link lacks its `objectid` and is left out, and the roles that are not mentioned at
  // all become empty lists.
  const links = { boardgamedesigner: [link, { ...link, objectid: null }] };
  expect(BoardGamePerson.fromMap({ ...person, links })).toMatchObject({
    imageurl: '',
    links: { boardgamedesigner: [{ objectid: '5' }], boardgameartist: [] },
  });
});

it.each([
  ['a list without its configuration', { videos: [] }],
  ['videos that all lack what finds them', { videos: [{ ...video, videoid: null }], config: {} }],
  ['a page in place of data', '<html></html>'],
])('refuses %s', (_, answer) => {
  // An empty video list is valid, so the first case fails only for its missing `config`. The
  // second has a valid `config`, but its single video cannot be read, which makes the whole list
  // an error.
  expect(() => BoardGameVideos.fromMap(answer)).toThrow();
});
