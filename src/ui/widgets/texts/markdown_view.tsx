/*
 * Shows notes through a Markdown component that is imported on demand, and as plain text until it
 * is there.
 */
import type { ComponentType } from 'react';
import { type Later, useLater } from '#/app/load_later';
import { LogsModule } from '#/platform/logs_module';
import { Typography } from '#/ui/widgets/elements/typography';
import css from '#/ui/widgets/texts/markdown_view.module.css';

type Props = { text: string };

const PlainText = ({ text }: Props) => (
  <Typography variant="normal" component="div" className={css.plainText}>
    {text}
  </Typography>
);

const markdown: Later<ComponentType<Props>> = {
  loaded: null,
  load: () =>
    import('#/ui/widgets/texts/markdown_text')
      .then(file => file.MarkdownText)
      .catch(error => {
        // The failure is caught here, so the load still ends with a component: notes stay
        // readable, only unformatted, and the error is in the log.
        LogsModule.logErrorToDataBase(error);
        return PlainText;
      }),
};

/** Shows formatted notes. The code for it is loaded when it is first needed. */
export function MarkdownView(props: Props) {
  const View = useLater(markdown).loaded ?? PlainText;
  return <View {...props} />;
}
