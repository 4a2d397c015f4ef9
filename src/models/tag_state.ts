/**
 * A tag is nothing but its name; it carries no id.
 */
export type TagState = Readonly<{
  name: string;
}>;
