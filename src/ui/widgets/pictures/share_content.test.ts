import { expect, test } from 'vitest';
import { testApp } from '#/app/test_app';
import { shareContent } from './share_content';

const picture = new File(['podium'], 'podium.png');

test.each([
  [{ files: [picture] }, 'DOWNLOADED', 'Image saved in your downloads'],
  [
    { files: [picture, picture], text: 'I won!' },
    'DOWNLOADED',
    'Images saved in your downloads: 2. Text copied. Paste it wherever you like.',
  ],
  [{ text: 'I won!' }, 'COPIED', 'Text copied. Paste it wherever you like.'],
  [{ files: [picture], text: 'I won!' }, 'SHARED', undefined],
] as const)(
  'without a share sheet, it says where all of it is: %o',
  async (content, result, told) => {
    const app = await testApp();
    const sharing = { share: async () => result, download: () => {} };
    await shareContent({ ...app, platform: { ...app.platform, sharing } }, content);
    expect(app.snackBars.current?.text).toBe(told);
  },
);
