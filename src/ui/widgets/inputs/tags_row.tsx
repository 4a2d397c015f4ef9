/*
 * Shows tags as labels, or a text in their place when there are none. A tap opens the dialog with
 * the present tags and the names of the known ones. What it gives back goes to `onChanged`, and
 * the row's `save` gets that promise.
 */
import { useApp } from '#/app/app';
import { useTheme } from '#/app/theme';
import { InfoRow } from '#/ui/widgets/inputs/info_row';
import { TagsDialog } from '#/ui/widgets/inputs/tags_dialog';
import css from '#/ui/widgets/inputs/tags_row.module.css';
import { Label } from '#/ui/widgets/texts/label';

type Props = {
  tags: readonly string[];
  /** All tags in use, to choose from. */
  known: readonly Readonly<{ name: string }>[];
  onChanged: (tags: readonly string[]) => Promise<unknown>;
};

/** The tags of a play or a game. A tap changes them. */
export function TagsRow({ tags, known, onChanged }: Props) {
  const { navigator, texts } = useApp();
  const { primary } = useTheme();
  const isEmpty = tags.length === 0;
  return (
    <InfoRow
      icon="tag"
      label={isEmpty ? undefined : texts.text('tags')}
      onTap={async save => {
        const knownTags = known.map(({ name }) => name);
        const chosen = await navigator.push(TagsDialog, { tags, knownTags });
        // An empty array is truthy, so removing the last tag is saved too; a dialog that gives
        // back nothing changes nothing.
        if (chosen) await save(onChanged(chosen));
      }}
    >
      {isEmpty ? (
        texts.text('no_tags')
      ) : (
        <div className={css.tags}>
          {tags.map(tag => (
            <Label key={tag} color={primary}>
              {tag}
            </Label>
          ))}
        </div>
      )}
    </InfoRow>
  );
}
