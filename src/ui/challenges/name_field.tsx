import { useTexts } from '#/app/app';
import {
  type ChallengesNewModel,
  getUsualName,
} from '#/ui/challenges/viewmodels/challenges_new_container_view_model';
import { LabeledField } from '#/ui/widgets/inputs/labeled_field';

/** If the field is left empty, the challenge gets the name that is shown in it. */
export function NameField({ form, onName }: Pick<ChallengesNewModel, 'form' | 'onName'>) {
  const texts = useTexts();
  return (
    <LabeledField
      label={texts.text('name_challenge')}
      value={form.name}
      placeholder={getUsualName(texts, form)}
      onChanged={onName}
    />
  );
}
