/*
 * Offers a fixed list of languages and, once one is picked, asks whether the page should be
 * reloaded. The choice goes to the view model first, then this dialog closes, and only then does a
 * second dialog put the question.
 */
import { useApp } from '#/app/app';
import { useClose } from '#/app/entry';
import { useViewModel } from '#/app/use_view_model';
import { ResSvg } from '#/res/res_svg';
import { LanguageDialogViewModel } from '#/ui/preferences/viewmodels/language_dialog_view_model';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { SimpleAlertDialog } from '#/ui/widgets/dialog/simple_alert_dialog';
import { ChoiceList } from '#/ui/widgets/inputs/choice_list';
import { SvgPictureView } from '#/ui/widgets/pictures/svg_picture';

const languages = [
  ['en', 'English'],
  ['es', 'Español'],
  ['ca', 'Català (textos en espanyol)'],
  ['gl', 'Galego (textos en español)'],
  ['de', 'Deutsch'],
  ['fr', 'Français'],
  ['it', 'Italiano'],
  ['pt', 'Português'],
  ['pl', 'Polski'],
  ['ru', 'Русский'],
  ['nl', 'Nederlands'],
] as const;

export function LanguageDialog() {
  const { navigator, texts } = useApp();
  const { locale, selectLang } = useViewModel(LanguageDialogViewModel);
  const close = useClose();
  const select = async (code: string) => {
    selectLang(code);
    close();
    // By now selectLang has already run, so answering "later" does not take the choice back; it
    // only leaves the page running without a reload.
    const isWanted = await navigator.push(SimpleAlertDialog, {
      icon: 'language',
      title: texts.text('language'),
      message: texts.text('reset_lang'),
      okLabel: 'restart',
      cancelLabel: 'later',
    });
    if (isWanted) window.location.reload();
  };
  // When `locale` is null or undefined, the list marks the value that the current texts give for
  // 'lang', so that an entry can be marked before any choice was made.
  return (
    <ScaffoldDialog
      badge={<SvgPictureView picture={ResSvg.language} size={70} />}
      title={texts.text('select_language')}
      actions={[{ text: 'cancel' }]}
    >
      <ChoiceList choices={languages} selected={locale ?? texts.text('lang')} onSelected={select} />
    </ScaffoldDialog>
  );
}
