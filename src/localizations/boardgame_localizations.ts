import type english from '../../public/assets/locale/i18n_en.json';

/** The languages that have a file of texts. */
export const languages = ['en', 'es', 'de', 'fr', 'it', 'pt', 'pl', 'ru', 'nl'] as const;
export type Language = (typeof languages)[number];

/** Every text is asked for by its key; a key that the files lack does not compile. */
export type TextKey = keyof typeof english;
type TextTable = Readonly<Record<string, string>>;

/** A number that is text already has its digits grouped, as in "1.000", or is a range, as in "2–4". */
const toCount = (value: string | number = ''): number =>
  typeof value === 'number' ? value : Number(value.split('–').at(-1)?.replace(/\D/g, ''));

/** The texts of one language. Functions that build texts for the user take it as their first argument. */
export class BoardGamesLocalizations {
  readonly #table: TextTable;
  #plurals: Intl.PluralRules | null = null;

  readonly #english: string;

  constructor(table: TextTable, english = 'en') {
    this.#table = table;
    this.#english = english;
  }

  /** The language's own code, for dates and numbers. English has several: "en" is the American one. */
  get lang(): string {
    const language = this.text('lang');
    return language === 'en' ? this.#english : language;
  }

  /** The language as it is spoken where the texts are from, which is not Brazil. */
  get locale(): string {
    return this.lang === 'pt' ? 'pt-PT' : this.lang;
  }

  text(key: TextKey): string {
    return this.#table[key] ?? `** ${key} not found`;
  }

  /** A label with its value: "Rank: 5". French has a no-break space before the colon. */
  withValue(key: TextKey, value: string | number): string {
    return `${this.text(key)}${this.lang === 'fr' ? '\u00a0' : ''}: ${value}`;
  }

  /**
   * The text with every occurrence of a placeholder replaced, literally. After a placeholder for a
   * number the text can hold the forms of a word: "%%PLAYS%% {play|plays}" or "0 {pt|pts}", in
   * Polish and Russian for one, a few and many.
   */
  replaceText(key: TextKey, placeholder: string, value: string | number): string {
    return this.replaceSomeText(key, { [placeholder]: value });
  }

  /** As `replaceText` for several placeholders, one after the other. */
  replaceSomeText(key: TextKey, values: Readonly<Record<string, string | number>>): string {
    const text = this.text(key).replace(
      /(%+\w+%+|\b0\b)([^%{]*)\{([^}]*)\}/g,
      (_, placeholder: string, between: string, forms: string) =>
        placeholder + between + this.#choose(forms.split('|'), toCount(values[placeholder])),
    );
    return Object.entries(values).reduce(
      (shown, [placeholder, value]) => shown.replaceAll(placeholder, () => String(value)),
      text,
    );
  }

  #choose(forms: readonly string[], count: number): string {
    // "0 partidas", while Brazil has "0 partida".
    this.#plurals ??= new Intl.PluralRules(this.locale);
    const form = { one: 0, few: 1 }[this.#plurals.select(count) as string] ?? 2;
    return forms[Math.min(form, forms.length - 1)] ?? '';
  }

  /** Stored names may embed keys, as in "%%light%%": they show in the current language. */
  translateText(text: string): string {
    return text
      .split('%%')
      .map(piece => (Object.hasOwn(this.#table, piece) ? this.#table[piece] : piece))
      .join('');
  }
}
