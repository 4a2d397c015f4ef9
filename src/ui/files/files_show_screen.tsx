/*
 * Shows one file entry of a game: its title, a button that leads to its page on BGG, and the files
 * that belong to it. The entry is taken from the store and has to be set before the screen opens;
 * its `filepageid` serves both the link and the request for the files. Loaded starts that request
 * as long as no file pages are there.
 */
import { useApp, useTexts } from '#/app/app';
import { launchUrlOrShowSnackbar } from '#/app/feedback';
import { useViewModel } from '#/app/use_view_model';
import { formatBytes } from '#/extensions/int';
import { getPostDay } from '#/extensions/post_day';
import type { BoardGameFilePage } from '#/models/bgg_board_game/board_game_files';
import { ResData } from '#/res/res_data';
import css from '#/ui/files/files_show_screen.module.css';
import { FilesShowContainerViewModel } from '#/ui/files/viewmodels/files_show_container_view_model';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Screen } from '#/ui/widgets/frames/screen';
import { Icon } from '#/ui/widgets/pictures/icon';

/** The files of one entry. BGG gives them only to those who sign in on its site. */
export function FilesShowScreen() {
  const app = useApp();
  const { texts } = app;
  const model = useViewModel(FilesShowContainerViewModel);
  const { currentBoardGameFile, filePages, gameColor } = model;
  // Stands after the hooks, since React needs them to run in the same order at each render.
  if (!currentBoardGameFile) return null;
  const { filepageid, title } = currentBoardGameFile;
  const download = () =>
    launchUrlOrShowSnackbar(app, ResData.getBGGLink(`/filepage/${filepageid}`) ?? '');
  // Before the answer comes, the length is undefined and not 0, so the empty message waits for a
  // list that really is empty. The index can serve as key because the files are shown in the order
  // of the answer and are not sorted here.
  return (
    <Screen title={title} color={gameColor}>
      <div className={css.download}>
        <Button variant="contained" startIcon={<Icon name="download" />} onClick={download}>
          {texts.text('download_files_from_bgg')}
        </Button>
      </div>
      <Loaded
        isLoaded={filePages !== null}
        load={() => model.loadFilePages(filepageid)}
        nothing={filePages?.files.length === 0 && texts.text('empty_message')}
      >
        {filePages?.files.map((file, index) => (
          <FileItem key={index} file={file} />
        ))}
      </Loaded>
    </Screen>
  );
}

function FileItem({ file }: { file: BoardGameFilePage }) {
  const texts = useTexts();
  const { filename, size, postdate, description } = file;
  // A fact that comes out empty is dropped before joining, so a file without a day shows its size
  // alone, with no dot behind it.
  return (
    <article className={css.file}>
      <Typography variant="headline5" component="h2">
        {filename}
      </Typography>
      <Typography variant="small" component="p" className={css.facts}>
        {[formatBytes(texts, size), getPostDay(texts, postdate)].filter(Boolean).join(' · ')}
      </Typography>
      <Typography variant="normal" component="p" className={css.description}>
        {description}
      </Typography>
    </article>
  );
}
