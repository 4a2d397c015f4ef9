/*
 * Shows custom fields as one entry of a surrounding list, with a button that leads to creating
 * more. It keeps no values itself: an edit in a row goes straight to the caller's onChanged.
 */
import { useApp } from '#/app/app';
import type { CustomExtraDataState } from '#/models/custom_extra_data_state';
import type { CustomFieldEntities } from '#/models/enumerations';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { CustomFieldRow } from '#/ui/widgets/inputs/custom_field_row';
import css from '#/ui/widgets/inputs/own_fields.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

type Props = {
  /**
   * Rows are keyed by fieldId, so a field must not occur twice here.
   */
  fields: readonly CustomExtraDataState[];
  /**
   * Gets the whole field along with the new text, so one handler can serve all rows.
   */
  onChanged: (data: CustomExtraDataState, value: string) => void;
  /** Leads to where more of them can be created for such things. */
  moreFor?: CustomFieldEntities;
};

/** The user's own fields among the facts of a game or a play. */
export function OwnFields({ fields, onChanged, moreFor }: Props) {
  const { navigator, texts } = useApp();
  // Without fields and without a way to create some, not even an empty list item is left. With
  // moreFor alone, the button shows without the heading.
  if (fields.length === 0 && !moreFor) return null;
  return (
    <li className={css.fields}>
      {fields.length > 0 && (
        <Typography variant="dashboardTitle" component="h2" className={css.heading}>
          {texts.text('custom_fields')}
        </Typography>
      )}
      {fields.map(data => (
        <CustomFieldRow key={data.fieldId} data={data} onChanged={onChanged} />
      ))}
      {moreFor && (
        <Button
          startIcon={<Icon name="add" />}
          onClick={() => navigator.push('/custom-fields', moreFor)}
          className={css.create}
        >
          {texts.text('create_custom_field')}
        </Button>
      )}
    </li>
  );
}
