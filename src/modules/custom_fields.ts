import { moveTo } from '#/extensions/list';
import { CustomFieldEntities } from '#/models/enumerations';
import type { CustomFieldRepository } from '#/models/repository/custom_field_repository';
import type { Services } from '#/modules/services';

/**
 * Stores a field of the user's own. A new one comes last among those for the same things. `renamed`
 * has the new names of its values by the old ones: whatever was noted under an old one follows.
 */
export const saveCustomField = (
  { repository }: Services,
  field: CustomFieldRepository,
  renamed: ReadonlyMap<string, string> = new Map(),
) =>
  repository.transaction(async ({ customFieldsService }): Promise<boolean> => {
    if (field.id !== null) {
      const noted = renamed.size > 0 ? await customFieldsService.getCustomDatas() : [];
      for (const { id, fieldId, value } of noted) {
        const name = fieldId === field.id && value !== null ? renamed.get(value) : undefined;
        if (name !== undefined) await customFieldsService.updateCustomDataValue(id, name);
      }
      return (await customFieldsService.updateCustomField(field)) > 0;
    }
    const fields = await customFieldsService.getCustomFieldsByEntity(
      CustomFieldEntities[field.entity] ?? 'GAME',
    );
    const position = Math.max(0, ...fields.map(({ position }) => position)) + 1;
    return (await customFieldsService.addCustomField({ ...field, position })) > 0;
  });

/** Puts a field where another one stood. */
export const moveCustomField = (
  { repository }: Services,
  entity: CustomFieldEntities,
  movedId: number,
  targetId: number,
): Promise<void> =>
  repository.transaction(async ({ customFieldsService }) => {
    const fields = await customFieldsService.getCustomFieldsByEntity(entity);
    const ids = fields.map(({ id }) => id);
    await customFieldsService.orderCustomFields(moveTo(ids, movedId, targetId));
  });
