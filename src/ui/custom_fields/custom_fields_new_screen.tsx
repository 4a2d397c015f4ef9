/*
 * Shows the wizard that creates a custom field or edits a stored one. The form lives in the store
 * and the view model supplies its callbacks; the screen itself keeps just the open step and the
 * form as it was at first. A null id in the form marks a new field, and that decides the title,
 * the save label and the step to start with.
 */
import { useState } from 'react';
import { useApp } from '#/app/app';
import { useViewModel } from '#/app/use_view_model';
import { getText } from '#/extensions/custom_field_types';
import { noInfoIfIsEmpty } from '#/extensions/string';
import type { BoardGamesLocalizations } from '#/localizations/boardgame_localizations';
import type { CustomFieldsNewState } from '#/store/new_custom_field';
import { entityTexts } from '#/ui/custom_fields/entity_texts';
import { GamesStep, InfoStep, TypeStep } from '#/ui/custom_fields/steps';
import { CustomFieldsNewContainerViewModel } from '#/ui/custom_fields/viewmodels/custom_fields_new_container_view_model';
import { missingHint } from '#/ui/widgets/wizard/missing_hint';
import { Steps } from '#/ui/widgets/wizard/steps';
import { WizardScreen } from '#/ui/widgets/wizard/wizard_screen';

/** Creates a field of the user's own, or changes one. */
export function CustomFieldsNewScreen() {
  const { navigator, texts } = useApp();
  const model = useViewModel(CustomFieldsNewContainerViewModel);
  const { form, canSave, onSave } = model;
  // useState keeps the form of the first render, so isBegun below can compare by identity: once
  // the store holds another form object, the wizard counts as begun.
  const [atFirst] = useState(form);
  const isNew = form.id === null;
  // A new field starts at the name, a stored one at the second step, the type and format.
  const [open, setOpen] = useState(isNew ? 0 : 1);
  const name = entityTexts.find(({ entity }) => entity === form.entity)?.name ?? 'custom_fields';
  return (
    <WizardScreen
      title={texts.text(isNew ? name : 'editing')}
      isBegun={form !== atFirst}
      saveLabel={isNew ? 'create_custom_field' : 'save'}
      canSave={canSave}
      isSaving={form.isAddingCustomField}
      save={onSave}
      onSaved={() => navigator.pop()}
      hint={missingHint(texts, { the_name: !canSave })}
    >
      <Steps
        steps={[
          {
            title: texts.text('info'),
            subtitle: noInfoIfIsEmpty(texts, form.name),
            content: <InfoStep model={model} />,
          },
          {
            title: texts.text('custom_field_type'),
            subtitle: getText(texts, form.fieldType),
            content: <TypeStep model={model} />,
          },
          ...(form.entity === 'GAME'
            ? []
            : [
                {
                  title: texts.text('games'),
                  subtitle: gamesOf(texts, form),
                  content: <GamesStep model={model} />,
                },
              ]),
        ]}
        open={open}
        onOpened={setOpen}
      />
    </WizardScreen>
  );
}

/**
 * Subtitle of the games step, which is left out for fields of games themselves.
 */
function gamesOf(
  texts: BoardGamesLocalizations,
  { selectedGames, formerGameIds }: CustomFieldsNewState,
): string {
  // Chosen games win: with three of them the placeholder 0 in the text becomes 3, whatever
  // formerGameIds holds.
  if (selectedGames.length > 0) {
    return texts.replaceText('count_games', '0', selectedGames.length);
  }
  // No game is selected here, so former ids tell a choice whose games are gone from a field that
  // was never limited and holds for all games.
  return texts.text(formerGameIds.length > 0 ? 'deleted_choose_again' : 'all_games');
}
