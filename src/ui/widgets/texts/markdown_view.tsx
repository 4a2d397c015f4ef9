import { Typography } from '@mui/material';
import { lazy, Suspense } from 'react';
import { LogsModule } from '#/platform/logs_module';

const PlainText = ({ text }: { text: string }) => (
  <Typography variant="normal" component="div" sx={{ whiteSpace: 'pre-wrap' }}>
    {text}
  </Typography>
);

const MarkdownText = lazy(() =>
  import('#/ui/widgets/texts/markdown_text').catch(error => {
    LogsModule.logErrorToDataBase(error);
    return { default: PlainText };
  }),
);

/** Notes as they are meant to be read. What draws them is loaded when first needed. */
export const MarkdownView = ({ text }: { text: string }) => (
  <Suspense fallback={<PlainText text={text} />}>
    <MarkdownText text={text} />
  </Suspense>
);
