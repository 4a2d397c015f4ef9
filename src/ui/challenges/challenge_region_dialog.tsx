/*
 * Offers the kinds of a new challenge in a side sheet, under two headings: first the templates,
 * then the local challenge types. Both groups are drawn with the same row, and a tap closes the
 * dialog with an object that holds the chosen value. Names and descriptions come from the
 * extension module that belongs to each group.
 */
import type { ReactNode } from 'react';
import { useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import { getChallengeTypes } from '#/extensions/challenge_region';
import * as types from '#/extensions/challenge_type';
import * as templates from '#/extensions/template_local_challenge';
import { type ChallengeType, TemplateLocalChallenge } from '#/models/enumerations';
import css from '#/ui/challenges/challenge_region_dialog.module.css';
import { SideSheet } from '#/ui/widgets/dialog/side_sheet';
import { List, ListItemButton } from '#/ui/widgets/elements/list';
import { Typography } from '#/ui/widgets/elements/typography';
import { ListHeading } from '#/ui/widgets/lists/list_heading';
import { Icon } from '#/ui/widgets/pictures/icon';

/**
 * The key says which group the choice came from, which the bare value would not tell its receiver
 * at once. Whoever handles the result can narrow it with an `in` test.
 */
type ChallengeKind =
  Readonly<{ type: ChallengeType }> | Readonly<{ template: TemplateLocalChallenge }>;

/** Chooses what kind of challenge a new one is to be; null when the user goes back. */
export function ChallengeRegionDialog({ close }: { close: Close<ChallengeKind> }) {
  const texts = useTexts();
  // Each entry is its own React key, so an entry may occur only once within its group; the two
  // groups are separate lists and cannot clash. The templates come in the order of
  // TemplateLocalChallenge, and the types in the order that getChallengeTypes gives.
  return (
    <SideSheet title={texts.text('new_challenge')}>
      <div className={css.kinds}>
        <Kinds title={texts.text('templates')}>
          {TemplateLocalChallenge.map(template => (
            <Kind
              key={template}
              name={templates.name(texts, template)}
              description={templates.description(texts, template)}
              onTap={() => close({ template })}
            />
          ))}
        </Kinds>
        <Kinds title={texts.text('create_challenge_0')}>
          {getChallengeTypes('LOCAL').map(type => (
            <Kind
              key={type}
              name={types.name(texts, type)}
              description={types.description(texts, type)}
              onTap={() => close({ type })}
            />
          ))}
        </Kinds>
      </div>
    </SideSheet>
  );
}

/**
 * The children are placed straight into the list, so each of them has to bring its own list item,
 * as Kind does.
 */
const Kinds = ({ title, children }: { title: string; children: ReactNode }) => (
  <>
    <ListHeading text={title} />
    <List disablePadding>{children}</List>
  </>
);

/**
 * The whole row is the button, so a tap on the description or the arrow chooses the kind too. It
 * knows nothing of types or templates; the caller puts the choice into onTap.
 */
const Kind = ({
  name,
  description,
  onTap,
}: {
  name: string;
  description: string;
  onTap: () => void;
}) => (
  <li>
    <ListItemButton onClick={onTap} className={css.kind}>
      <div className="texts">
        <Typography variant="headline5" component="div">
          {name}
        </Typography>
        <Typography variant="small" component="div">
          {description}
        </Typography>
      </div>
      <Icon name="chevron_right" />
    </ListItemButton>
  </li>
);
