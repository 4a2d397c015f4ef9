import { chance } from '#/services/demo/chance';
import { dayBefore } from './accounts';
import type { Game } from './games';
import { slug } from './world';

const languages = [
  { languageid: '2184', name: 'English' },
  { languageid: '2188', name: 'German' },
  { languageid: '2203', name: 'Spanish' },
];

const languageName = (id: string) => languages.find(each => each.languageid === id)?.name ?? '';

const user = (i: number) => ({
  username: ['nora', 'alexwood', 'old_hatter'][i % 3] ?? '',
  avatar: '',
  avatarfile: '',
});

/** The languages are those of all entries, whatever the list is narrowed to. */
export function mediaPage<T extends { languageid: string }>(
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

export function imagesOf(game: Game, origin: string) {
  const captions = ['The box', 'Set up for four', 'After the last round', 'Our painted pawns'];
  return captions.map((caption, i) => ({
    caption,
    imageurl_lg: `${origin}/img/image/${game.id * 10 + i}.png`,
    imageurl: `${origin}/img/thumbnail/${game.id * 10 + i}.png`,
    user: user(i),
  }));
}

export function videosOf(game: Game, origin: string) {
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

export const videoOf = (id: number) => ({
  videoid: id,
  gallery: 'instructional',
  title: 'How to play',
  description: '',
  postdate: dayBefore(100),
  href: `/video/${id}`,
  size: '',
  video: { host: id % 3 === 0 ? 'vimeo' : 'youtube', id: `invented-${id}` },
});

export function filesOf(game: Game) {
  const titles = ['Rules summary on one page', 'Kurzregel', 'Score sheet'];
  return titles.map((title, i) => {
    const languageid = i === 1 ? '2188' : '2184';
    const id = game.id * 10 + i;
    return {
      filepageid: String(id),
      fileid: String(id * 10),
      filename: i === 2 ? slug(title) : `${slug(title)}.pdf`,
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

/** The downloads of one entry among a game's files. */
export function downloadsOf(filePageId: number) {
  const file = (i: number, filename: string, description: string) => ({
    links: [{ rel: 'self', uri: `/api/files/${filePageId * 10 + i}` }],
    type: 'files',
    id: String(filePageId * 10 + i),
    filename,
    filepageid: filePageId,
    postdate: `${dayBefore(200 - i)}T10:20:30+00:00`,
    approvedate: `${dayBefore(199 - i)}T10:20:30+00:00`,
    uploader: 1004,
    downloadCount: 321,
    size: 482_000 + i,
    description,
  });
  return [
    file(0, 'summary-a4.pdf', 'For A4 paper'),
    file(1, 'summary-letter.pdf', 'For <b>letter</b> paper & smaller.\nPrint it on both sides.'),
  ];
}
