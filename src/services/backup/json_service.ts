import {
  type Backup,
  type BackupList,
  type BackupRecord,
  backupLists,
} from '#/services/backup/backup';

const ROWS_AT_ONCE = 1000;

/** A file of that name with ".json" behind it. */
export async function writeJson(rows: Backup, name: string): Promise<File> {
  const pieces: string[] = [];
  for (const piece of jsonPieces(rows)) {
    pieces.push(piece);
    // Ten thousands of plays take a while, and the page has to answer meanwhile.
    await new Promise(resolve => setTimeout(resolve));
  }
  return new File(pieces, `${name}.json`, { type: 'application/json' });
}

function* jsonPieces(backup: Backup): Generator<string> {
  let end = '{';
  for (const [name, record] of Object.entries(backupLists)) {
    const rows: readonly unknown[] = backup[name as BackupList];
    yield `${end}"${name}":[${rowTexts(record, rows.slice(0, ROWS_AT_ONCE))}`;
    for (let at = ROWS_AT_ONCE; at < rows.length; at += ROWS_AT_ONCE) {
      yield `,${rowTexts(record, rows.slice(at, at + ROWS_AT_ONCE))}`;
    }
    end = '],';
  }
  yield ']}';
}

const rowTexts = (record: BackupRecord, rows: readonly unknown[]): string =>
  rows.map(row => rowText(record, row)).join();

/** Other readers of this format refuse a real number without its fraction: 7 has to be 7.0. */
function rowText({ toMap, columns }: BackupRecord, row: unknown): string {
  const fields = Object.entries(toMap(row as never)).map(([name, value]) => {
    const text = JSON.stringify(value);
    const lacksFraction = columns[name]?.kind === 'real' && /^-?\d+$/.test(text);
    return `"${name}":${text}${lacksFraction ? '.0' : ''}`;
  });
  return `{${fields}}`;
}
