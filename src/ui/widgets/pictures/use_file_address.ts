import { useEffect, useState } from 'react';

/** An address of the file for an `<img>`. The browser keeps the file in memory until the address is released. */
export function useFileAddress(file: Blob | null): string | undefined {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    if (!file) return;
    const url = URL.createObjectURL(file);
    setAddress(url);
    return () => URL.revokeObjectURL(url);
  }, [file]);
  return address;
}
