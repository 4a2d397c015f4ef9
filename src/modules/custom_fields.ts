import { moveTo } from '#/extensions/list';
import { CustomFieldEntities } from '#/models/enumerations';
import type { CustomFieldRepository } from '#/models/repository/custom_field_repository';
import type { Services } from '#/modules/services';

/** Stores a field of the user's own. A new one comes last among those for the same things. */
export const saveCustomField = ({ repository }: Services, field: CustomFieldRepository) =>
  repository.transaction(async ({ customFieldsService }): Promise<boolean> => {
    if (field.id !== null) return (await customFieldsService.updateCustomField(field)) > 0;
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
