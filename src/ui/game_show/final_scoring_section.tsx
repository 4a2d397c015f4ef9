/*
 * Shows the categories of a game's final scoring and lets the user add, change and delete them.
 * Each action waits for a dialog first and goes on to the model only when the user has confirmed,
 * so the model stays the one holder of the list. The same add button serves both views: inside the
 * message when there are no categories, and below the list otherwise.
 */
import { useApp } from '#/app/app';
import type { FinalScoringCategoryState } from '#/models/final_scoring_state';
import css from '#/ui/game_show/final_scoring_section.module.css';
import { SectionRow } from '#/ui/game_show/section_row';
import type { GameSectionProps } from '#/ui/game_show/sections';
import { askToDelete } from '#/ui/widgets/dialog/ask_to_delete';
import { Button } from '#/ui/widgets/elements/buttons';
import { List } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { FinalScoringDialog } from '#/ui/widgets/games/final_scoring_dialog';
import { Icon } from '#/ui/widgets/pictures/icon';

/** For what a game gives points at its end: the lines of its score sheet. */
export function FinalScoringSection({ model }: GameSectionProps) {
  const app = useApp();
  const { navigator, texts } = app;
  // A model without categories, null or undefined, is treated like an empty list and leads to the
  // message below.
  const categories = model.finalScoringCategories ?? [];

  const add = async () => {
    const category = await navigator.push(FinalScoringDialog);
    // A dialog that is closed without an answer gives nothing to save, so the model is left alone.
    if (category) await model.addFinalScoringCategory(category);
  };
  // Uses the same dialog as adding, filled with the present values. The dialog is not given the
  // id, so it is kept here to tell the model which category the answer belongs to.
  const edit = async ({ id, name, description }: FinalScoringCategoryState) => {
    const category = await navigator.push(FinalScoringDialog, {
      name,
      description: description ?? '',
    });
    if (category) await model.updateFinalScoringCategory(id, category);
  };
  const remove = async ({ id, name }: FinalScoringCategoryState) => {
    if (!(await askToDelete(app, 'delete', 'delete_category_msg', name))) return;
    await model.deleteFinalScoringCategory(id);
  };

  const addButton = (
    <Button startIcon={<Icon name="add" />} onClick={add} className={css.add}>
      {texts.text('add_category')}
    </Button>
  );
  if (categories.length === 0) {
    return (
      <Message message={texts.text('final_scoring_msg')} picture="score">
        {addButton}
      </Message>
    );
  }
  return (
    <>
      <List>
        {categories.map(category => (
          <SectionRow
            key={category.id}
            leading={<Icon name="category" />}
            title={category.name}
            onTap={() => edit(category)}
            onDelete={() => remove(category)}
          >
            {category.description && (
              <Typography variant="small" component="div">
                {category.description}
              </Typography>
            )}
          </SectionRow>
        ))}
      </List>
      {addButton}
    </>
  );
}
