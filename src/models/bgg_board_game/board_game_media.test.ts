import { expect, it } from 'vitest';
import { BoardGameFilePages } from '#/models/bgg_board_game/board_game_files';
import { BoardGameVideos } from '#/models/bgg_board_game/board_game_media';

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
  expect(config).toEqual({ endPage: null, numitems: 3, languages: [] });
  const file = { id: 4, filename: 'rules.pdf', size: '1000', description: '' };
  expect(BoardGameFilePages.fromMap({ files: [file] }).files).toEqual([
    { id: '4', filename: 'rules.pdf', postdate: null, size: 1000, description: '' },
  ]);
});

it.each([
  ['a list without its configuration', { videos: [] }],
  ['a video without title', { videos: [{ ...video, title: undefined }], config: {} }],
  ['a page in place of data', '<html></html>'],
])('refuses %s', (_, answer) => {
  expect(() => BoardGameVideos.fromMap(answer)).toThrow();
});
