type PickOptions = Readonly<{ multiple?: boolean }>;

/** Files that the user chooses. The list is empty when the user changes their mind. */
export type MediaPicker = Readonly<{
  pickImages(options?: PickOptions): Promise<File[]>;
  takePhoto(): Promise<File[]>;
  /** `types` are name endings like ".zip". */
  pickFiles(types: readonly string[], options?: PickOptions): Promise<File[]>;
}>;

export const browserMediaPicker: MediaPicker = {
  pickImages: ({ multiple = false } = {}) => choose({ accept: 'image/*', multiple }),
  takePhoto: () => choose({ accept: 'image/*', capture: 'environment' }),
  pickFiles: (types, { multiple = false } = {}) => choose({ accept: types.join(','), multiple }),
};

type InputSettings = Partial<Pick<HTMLInputElement, 'accept' | 'multiple' | 'capture'>>;

function choose(settings: InputSettings): Promise<File[]> {
  const input = Object.assign(document.createElement('input'), settings, { type: 'file' });
  input.hidden = true;
  // Some browsers forget an input that stands in no document while the camera is open.
  document.body.append(input);
  return new Promise<File[]>(resolve => {
    input.addEventListener('change', () => resolve([...(input.files ?? [])]));
    input.addEventListener('cancel', () => resolve([]));
    input.click();
  }).finally(() => input.remove());
}

export class MemoryMediaPicker implements MediaPicker {
  /** The files that the user chooses next. */
  next: File[] = [];

  async pickImages(): Promise<File[]> {
    return this.next;
  }

  async takePhoto(): Promise<File[]> {
    return this.next;
  }

  async pickFiles(): Promise<File[]> {
    return this.next;
  }
}
