/** Texts that are delivered with the application, by their path, such as `listOfTools`. */
export type Assets = Readonly<{ readText(path: string): Promise<string> }>;

export const listOfTools = 'assets/miniapps/apps.json';

const texts = new Map<string, Promise<string>>();

export const serverAssets: Assets = {
  readText(path) {
    let text = texts.get(path);
    if (!text) {
      text = download(path);
      texts.set(path, text);
      // If loading fails, as without a connection, the next call tries again.
      text.catch(() => texts.delete(path));
    }
    return text;
  },
};

async function download(path: string): Promise<string> {
  const response = await fetch(`/${path}`);
  if (!response.ok) throw new Error(`${path}: ${response.status}`);
  return response.text();
}

/** The same files, read by tests in Node. */
export const folderAssets: Assets = {
  // An import of `node:fs` would break the build for browsers.
  readText: async path =>
    process.getBuiltinModule('node:fs').readFileSync(`public/${path}`, 'utf8'),
};
