import {
  closestCenter,
  DndContext,
  type DragEndEvent,
  KeyboardSensor,
  MouseSensor,
  TouchSensor,
  useSensor,
  useSensors,
} from '@dnd-kit/core';
import {
  SortableContext,
  type SortingStrategy,
  sortableKeyboardCoordinates,
  useSortable,
  verticalListSortingStrategy,
} from '@dnd-kit/sortable';
import { clsx } from 'clsx';
import { type ReactNode, useState } from 'react';
import { useApp, useTexts } from '#/app/app';
import { SelectListDialog } from '#/ui/widgets/dialog/select_list_dialog';
import { ButtonBase, IconButton } from '#/ui/widgets/elements/buttons';
import { ListItemText } from '#/ui/widgets/elements/list';
import css from '#/ui/widgets/lists/sortable_list.module.css';
import { Icon } from '#/ui/widgets/pictures/icon';

type SortableItem<Id extends string> = Readonly<{
  id: Id;
  icon: ReactNode;
  title: string;
  subtitle: string;
  /** Opens what the row stands for. */
  onTap?: () => void;
  /** A button at the end of the row. */
  action?: ReactNode;
}>;

type Props<Id extends string> = {
  items: readonly SortableItem<Id>[];
  /** The user has put an entry where another one stood. */
  onMoved: (moved: Id, target: Id) => void;
};

type SortableAreaProps = {
  /** In their order. */
  ids: readonly string[];
  strategy: SortingStrategy;
  onMoved: (moved: string, target: string) => void;
  children: ReactNode;
};

/**
 * Lets the user move things by holding and dragging them, or with the keyboard. For those who can do
 * neither, a tap has to offer the same.
 */
export function SortableArea({ ids, strategy, onMoved, children }: SortableAreaProps) {
  const texts = useTexts();
  const sensors = useSensors(
    // A finger that moves at once wants to scroll.
    useSensor(TouchSensor, { activationConstraint: { delay: 200, tolerance: 8 } }),
    useSensor(MouseSensor, { activationConstraint: { distance: 5 } }),
    useSensor(KeyboardSensor, {
      coordinateGetter: sortableKeyboardCoordinates,
      // "Enter" does what a tap does.
      keyboardCodes: { start: ['Space'], end: ['Space', 'Enter'], cancel: ['Escape'] },
    }),
  );
  const dropped = ({ active, over }: DragEndEvent) => {
    if (over && over.id !== active.id) onMoved(String(active.id), String(over.id));
  };
  /** "2 / 5" says it in every language. */
  const tellPlace = ({ over }: Pick<DragEndEvent, 'over'>) =>
    over ? `${ids.indexOf(String(over.id)) + 1} / ${ids.length}` : undefined;
  return (
    <DndContext
      sensors={sensors}
      collisionDetection={closestCenter}
      onDragEnd={dropped}
      accessibility={{
        screenReaderInstructions: { draggable: texts.text('reorder_keys') },
        announcements: {
          onDragStart: () => undefined,
          onDragOver: tellPlace,
          // The place alone would be the text that was said last, and so would not be said.
          onDragEnd: event => `${texts.text('ok')}: ${tellPlace(event) ?? ''}`,
          onDragCancel: () => texts.text('cancel'),
        },
      }}
    >
      <SortableContext items={[...ids]} strategy={strategy}>
        {children}
      </SortableContext>
    </DndContext>
  );
}

/** A list that the user puts into order. */
export function SortableList<Id extends string>({ items, onMoved }: Props<Id>) {
  const { navigator, texts } = useApp();
  const [said, say] = useState('');
  const ids = items.map(({ id }) => id);
  const askWhereTo = async ({ id, title }: SortableItem<Id>) => {
    const place = ids.indexOf(id);
    const ways = [
      { text: 'move_up', target: place - 1 },
      { text: 'move_down', target: place + 1 },
    ] as const;
    const possible = ways.filter(({ target }) => ids[target] !== undefined);
    const chosen = await navigator.push(SelectListDialog, {
      title,
      items: possible.map(({ text }) => texts.text(text)),
    });
    const target = possible[chosen ?? -1]?.target ?? -1;
    const neighbour = ids[target];
    if (neighbour === undefined) return;
    onMoved(id, neighbour);
    say(`${title}: ${target + 1} / ${ids.length}`);
  };
  return (
    <SortableArea
      ids={ids}
      strategy={verticalListSortingStrategy}
      onMoved={(moved, target) => onMoved(moved as Id, target as Id)}
    >
      <ul className={css.list}>
        {items.map(item => (
          <Row key={item.id} item={item} onHandle={() => askWhereTo(item)} />
        ))}
      </ul>
      <span role="status" className="onlySaid">
        {said}
      </span>
    </SortableArea>
  );
}

function Row({
  item: { id, icon, title, subtitle, action, onTap },
  onHandle,
}: {
  item: SortableItem<string>;
  /** The handle was tapped, and not dragged. */
  onHandle: () => void;
}) {
  const texts = useTexts();
  const {
    attributes,
    listeners,
    setNodeRef,
    setActivatorNodeRef,
    transform,
    transition,
    isDragging,
  } = useSortable({ id });
  const content = (
    <>
      {icon}
      <ListItemText
        primary={title}
        secondary={subtitle}
        secondaryStyle="small"
        className={css.texts}
      />
    </>
  );
  return (
    <li
      ref={setNodeRef}
      {...listeners}
      style={{ transform: transform ? `translateY(${transform.y}px)` : undefined, transition }}
      className={clsx(css.row, isDragging && css.dragged)}
    >
      {onTap ? (
        <ButtonBase onClick={onTap} className={css.open}>
          {content}
        </ButtonBase>
      ) : (
        content
      )}
      {action}
      <IconButton
        ref={setActivatorNodeRef}
        {...attributes}
        // It would name the role, in English only.
        aria-roledescription={undefined}
        aria-haspopup="dialog"
        aria-label={texts.withValue('move_entry', title)}
        onClick={onHandle}
        className={css.handle}
      >
        <Icon name="drag_handle" />
      </IconButton>
    </li>
  );
}
