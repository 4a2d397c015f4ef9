/** Reads the QR codes that carry a play from one phone to another. */
export type CodeScanner = Readonly<{
  /**
   * Shows the camera in `video` until it sees a code, or gives null once `signal` says to stop.
   * Raises an error when there is no camera or the user does not allow it, and like `read` a
   * `NoReaderError`.
   */
  scan(video: HTMLVideoElement, signal: AbortSignal): Promise<string | null>;
  /** Reads the code on a picture; null if there is none. */
  read(picture: Blob): Promise<string | null>;
}>;

/** The code of the reader has not been downloaded yet, and there is no connection. */
export class NoReaderError extends Error {}

export const browserCodeScanner: CodeScanner = {
  async scan(video, signal) {
    const detect = await loadDetector();
    const camera = await navigator.mediaDevices.getUserMedia({
      video: { facingMode: 'environment' },
    });
    try {
      // The user may have gone back before allowing the camera.
      if (signal.aborted) return null;
      video.playsInline = true;
      video.srcObject = camera;
      await video.play();
      while (!signal.aborted) {
        const text = await detect(video);
        if (text !== null) return text;
        await new Promise(resolve => setTimeout(resolve, PAUSE));
      }
      return null;
    } finally {
      video.srcObject = null;
      for (const track of camera.getTracks()) track.stop();
    }
  },

  read: async picture => (await loadDetector())(picture),
};

/** Milliseconds between two scans, in which the phone can draw the camera's picture. */
const PAUSE = 100;

async function loadDetector() {
  const BarcodeDetector = await loadReader().catch(cause => {
    throw new NoReaderError(String(cause), { cause });
  });
  const detector = new BarcodeDetector({ formats: ['qr_code'] });
  return async (picture: HTMLVideoElement | Blob): Promise<string | null> =>
    (await detector.detect(picture))[0]?.rawValue ?? null;
}

async function loadReader() {
  const [{ BarcodeDetector, prepareZXingModule }, { default: wasm }] = await Promise.all([
    import('barcode-detector/ponyfill'),
    import('zxing-wasm/reader/zxing_reader.wasm?url'),
  ]);
  // Without this, the package would load the file from a foreign server.
  await prepareZXingModule({ overrides: { locateFile: () => wasm }, fireImmediately: true });
  return BarcodeDetector;
}

export const memoryCodeScanner: CodeScanner = { scan: async () => null, read: async () => null };
