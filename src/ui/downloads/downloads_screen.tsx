/*
 * Shows stored pictures in a grid under two tabs, one for downloads and one for plays. The screen
 * holds the selected tab, and Images fetches the matching file names from the device and draws
 * them.
 */
import { useState } from 'react';
import { useApp } from '#/app/app';
import { Loaded } from '#/ui/widgets/frames/loaded';
import { Message } from '#/ui/widgets/frames/message';
import { Screen } from '#/ui/widgets/frames/screen';
import { TabBar } from '#/ui/widgets/frames/tab_bar';
import { PictureGrid } from '#/ui/widgets/pictures/picture_grid';
import { BoardGameThumbImage } from '#/ui/widgets/pictures/pictures';

/**
 * These words serve as tab values and as text keys, so a new entry needs a text of the same name
 * and a branch in the load of Images.
 */
const entities = ['downloads', 'plays'] as const;
type DownloadsEntity = (typeof entities)[number];

/** The pictures that the application keeps on the device. */
export function DownloadsScreen() {
  const { texts } = useApp();
  const [entity, setEntity] = useState<DownloadsEntity>('downloads');
  return (
    <Screen title={texts.text('downloads')}>
      <TabBar
        tabs={entities.map(each => [each, texts.text(each)])}
        selected={entity}
        onSelected={setEntity}
      >
        <Images key={entity} entity={entity} />
      </TabBar>
    </Screen>
  );
}

/**
 * The screen gives it the entity as key, so a change of tab mounts a new instance whose names
 * start at null. Without that, the pictures of the former tab would count as loaded for the new
 * one.
 */
function Images({ entity }: { entity: DownloadsEntity }) {
  const { files, texts } = useApp();
  // Null means not loaded yet, while an empty list means loaded with nothing found, which brings
  // up the message.
  const [names, setNames] = useState<readonly string[] | null>(null);
  const load = async () => {
    const images =
      entity === 'plays' ? await files.getPlayImages() : await files.getDownloadedImages();
    setNames(images.map(({ name }) => name));
    return null;
  };
  // The file name stands for the picture throughout: it is the tag, the image and the url of the
  // thumbnail.
  const toItem = (name: string) => ({ tag: name, image: name, imageState: null, content: null });
  return (
    <Loaded isLoaded={names !== null} load={load}>
      {names?.length === 0 && <Message message={texts.text('empty_message')} />}
      <PictureGrid pictures={names ?? []} toItem={toItem}>
        {name => <BoardGameThumbImage url={name} />}
      </PictureGrid>
    </Loaded>
  );
}
