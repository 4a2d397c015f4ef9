/*
 * Turns the play into JSON and draws that as a QR code, or explains that it cannot be done. It
 * fails in two ways: no code can be made from the play, or the text is too long.
 */
import { QRCodeSVG } from 'qrcode.react';
import { useApp } from '#/app/app';
import type { PlayState } from '#/models/play_state';
import { QRCode } from '#/models/qr_code';
import { getBGGUser } from '#/modules/bgg_user';
import { isStored } from '#/modules/stored_game';
import css from '#/ui/plays_show/qr_tab.module.css';
import { Button } from '#/ui/widgets/elements/buttons';
import { Typography } from '#/ui/widgets/elements/typography';
import { Message } from '#/ui/widgets/frames/message';
import { linkToBgg } from '#/ui/widgets/games/link_game_dialog';

/** The largest code holds so many bytes. */
const maxBytes = 2953;

/** The play as a code. Scanning it adds the play to the log of another phone. */
export function QrTab({ play }: { play: PlayState }) {
  const app = useApp();
  const { texts } = app;
  const { game } = play;
  const code = QRCode.fromPlayState(play, getBGGUser(app)?.username);
  const value = code && QRCode.toJsonString(code);
  // Bytes are counted, not characters, since a letter such as é takes two in UTF-8. Exactly 2953
  // bytes still pass. The button appears only when there is no code, as linking the game would not
  // shorten a long text.
  if (!value || new TextEncoder().encode(value).length > maxBytes) {
    return (
      <Message message={texts.text('qr_error_msg')} picture="qr_code_2">
        {!code && isStored(game) && (
          <Button variant="contained" onClick={() => linkToBgg(app, game)}>
            {texts.text('link_to_bgg')}
          </Button>
        )}
      </Message>
    );
  }
  // Level L has the least error correction and so the most room. A higher level would hold less
  // than maxBytes allows.
  return (
    <div className={css.page}>
      <Typography variant="headline5">{texts.text('qr_code_msg_1')}</Typography>
      <div className={css.code}>
        <QRCodeSVG value={value} level="L" title={texts.text('qr_code')} />
      </div>
      <Typography variant="normal">{texts.text('qr_code_msg_2')}</Typography>
    </div>
  );
}
