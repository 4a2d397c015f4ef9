import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { useApp } from '#/app/app';
import { colorOfName } from '#/extensions/color';
import type { GameState } from '#/models/game_state';
import type { ImageState } from '#/models/image_state';
import { fileNameOf } from '#/platform/file_store';
import { grey } from '#/res/hues';
import { ResData } from '#/res/res_data';
import { ResTags } from '#/res/res_tags';
import { Icon } from '#/ui/widgets/pictures/icon';
import css from '#/ui/widgets/pictures/pictures.module.css';

/** The sides of the square, in pixels. Without it a picture fills the box in which it stands. */
type Size = { size?: number };
type Look = Size & { radius?: number };

/** The cover of a game. It is decoration: the game's name is said beside it. */
export function BoardGameImage({ game, ...look }: Look & { game: GameState }) {
  const { urlThumb, urlImage } = game;
  // Full covers are large files, too large for the rows of a list.
  const inRow = look.size !== undefined && look.size <= 64;
  const sources = inRow ? [urlThumb, urlImage] : [urlImage, urlThumb];
  return (
    <PictureBox
      sources={sources}
      fallback={<Initials name={game.name} size={look.size} />}
      tag={ResTags.getImageHeroTagByGame(game)}
      {...look}
    />
  );
}

/** Stands for the cover of a game that has none: the same colour and letters wherever it shows. */
const Initials = ({ name, size }: { name: string; size: number | undefined }) => (
  <span
    aria-hidden
    className={css.initials}
    style={{
      // A container of unknown size costs the browser another layout in every row.
      containerType: size ? undefined : 'size',
      backgroundColor: colorOfName(name),
    }}
  >
    <span style={{ fontSize: size ? 0.36 * size : '36cqmin' }}>{ResData.getGameLetters(name)}</span>
  </span>
);

/** A picture by its web address or by the name of a file of the user. */
export const BoardGameThumbImage = ({
  url,
  name,
  ...look
}: Look & {
  url: string | null;
  /** Of the game whose cover it is. */
  name?: string;
}) => (
  <PictureBox
    sources={[url]}
    fallback={name === undefined ? undefined : <Initials name={name} size={look.size} />}
    {...look}
  />
);

/**
 * The cover of a game in a box of its shape. The small picture shows at once. Full covers are large files:
 * only where the user rests a moment are they worth the way.
 */
export function GameCover({ game }: { game: GameState }) {
  const { name, urlThumb, urlImage } = game;
  const [rests, setRests] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setRests(true), 300);
    return () => clearTimeout(timer);
  }, []);
  return (
    <span data-tag={ResTags.getImageHeroTagByGame(game)} className={css.cover}>
      <BoardGameThumbImage url={urlThumb || urlImage} name={name} />
      {rests && urlThumb && urlImage !== urlThumb && (
        <span className={css.sharp}>
          <Picture sources={[urlImage]} fallback={null} />
        </span>
      )}
    </span>
  );
}

/** A photo that the user took. */
export const LudorinImage = ({ image, ...look }: Look & { image: ImageState }) => (
  <PictureBox sources={[image.image]} {...look} />
);

type Sources = readonly (string | null)[];

const PictureBox = ({
  sources,
  size,
  radius = 8,
  tag,
  fallback = (
    <Icon name="image_not_supported" size={Math.min(24, (size ?? 48) / 2)} color={grey[500]} />
  ),
}: Look & { sources: Sources; tag?: string; fallback?: ReactNode }) => (
  <span
    data-tag={tag}
    className={css.box}
    style={{ width: size, height: size, borderRadius: radius }}
  >
    <Picture sources={sources} fallback={fallback} />
  </span>
);

/** Fills its box with the first source that can be shown, or shows `fallback`. */
export function Picture({ sources, fallback }: { sources: Sources; fallback: ReactNode }) {
  const [failed, setFailed] = useState<Sources>([]);
  const source = sources.find(each => each && !failed.includes(each));
  if (!source) return fallback;
  const onFailed = () => setFailed([...failed, source]);
  if (source.startsWith('http')) return <Img address={source} onFailed={onFailed} />;
  const name = fileNameOf(source);
  return <FilePicture key={name} name={name} onFailed={onFailed} />;
}

function FilePicture({ name, onFailed }: { name: string; onFailed: () => void }) {
  const { fileStore } = useApp().platform;
  const [address, setAddress] = useState<string | null>(null);
  const failed = useEffectEvent(onFailed);
  const file = fileStore.address(name);
  useEffect(() => {
    let wanted = true;
    void file.then(found => {
      if (!wanted) return;
      if (found) setAddress(found);
      else failed();
    });
    return () => {
      wanted = false;
    };
  }, [file]);
  return address && <Img address={address} onFailed={onFailed} />;
}

const Img = ({ address, onFailed }: { address: string; onFailed: () => void }) => (
  <img
    src={address}
    alt=""
    loading="lazy"
    decoding="async"
    draggable={false}
    onError={onFailed}
    className={css.picture}
  />
);
