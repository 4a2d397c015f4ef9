import { Fragment } from 'react';
import { useApp, useTexts } from '#/app/app';
import type { Close } from '#/app/dialog';
import type { TextKey } from '#/localizations/boardgame_localizations';
import { LogsModule } from '#/platform/logs_module';
import { blue, green, orange, red } from '#/res/hues';
import { type IconName, ResIcons } from '#/res/res_icons';
import { ScaffoldDialog } from '#/ui/widgets/dialog/scaffold_dialog';
import { Divider } from '#/ui/widgets/elements/box';
import { SelectableRow } from '#/ui/widgets/lists/selectable_row';
import { Icon } from '#/ui/widgets/pictures/icon';

/** The source of a picture; the last choice deletes it. */
export type PictureSource = 'GALLERY' | 'CAMERA' | 'GAME_COVER' | 'DELETE';

type Choice = readonly [source: PictureSource, text: TextKey, icon: IconName, color: string];

const gallery: Choice = ['GALLERY', 'gallery', 'photo_library', red[500]];
const camera: Choice = ['CAMERA', 'camera', 'photo_camera', blue[500]];

type Props = {
  choices: readonly Choice[];
  message?: string;
  onSelected: (source: PictureSource) => void;
};

/** The frame of the dialogs that ask for the source of a picture. */
function PictureSourceDialog({ choices, message, onSelected }: Props) {
  const texts = useTexts();
  return (
    <ScaffoldDialog
      label={texts.text('select_option')}
      message={message}
      actions={[{ text: 'cancel' }]}
    >
      {choices.map(([source, text, icon, color], index) => (
        <Fragment key={source}>
          {index > 0 && <Divider />}
          <SelectableRow
            leading={<Icon name={icon} size={32} color={color} />}
            title={texts.text(text)}
            onTap={() => onSelected(source)}
          />
        </Fragment>
      ))}
    </ScaffoldDialog>
  );
}

/** For the picture of a game. The result of this and the next two is a `PictureSource`. */
export const GameTypeImageDialog = ({ close }: { close: Close<PictureSource> }) => (
  <PictureSourceDialog choices={[gallery, camera]} onSelected={close} />
);

/** For a photo of a play. */
export const PlayTypeImageDialog = ({ close }: { close: Close<PictureSource> }) => (
  <PictureSourceDialog
    choices={[gallery, camera]}
    message={useTexts().text('add_play_image_msg')}
    onSelected={close}
  />
);

/** For the picture of a player. */
export const PlayerTypeImageDialog = ({
  hasPhoto,
  close,
}: {
  hasPhoto: boolean;
  close: Close<PictureSource>;
}) => (
  <PictureSourceDialog
    choices={[
      ['GALLERY', 'gallery', 'photo_library', orange[500]],
      camera,
      ['GAME_COVER', 'game_cover', ResIcons.games, green[500]],
      ...(hasPhoto ? [['DELETE', 'delete', 'delete', red[500]] as const] : []),
    ]}
    onSelected={close}
  />
);

/** Lets the user pick photos. They are its result, which is null when there is nothing to go on with. */
export function PickImageDialog({ close }: { close: Close<readonly File[]> }) {
  const { mediaPicker } = useApp().platform;
  const pick = async (source: PictureSource) => {
    try {
      const photos = await (source === 'GALLERY'
        ? mediaPicker.pickImages({ multiple: true })
        : mediaPicker.takePhoto());
      close(photos.length === 0 ? undefined : photos);
    } catch (error) {
      LogsModule.logErrorToDataBase(error);
      close();
    }
  };
  return <PictureSourceDialog choices={[gallery, camera]} onSelected={pick} />;
}
