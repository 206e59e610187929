import { useLayoutEffect, useState } from "react";

/** The address under which the browser shows a file that was chosen but not sent yet. */
export const useObjectUrl = (file: Blob | null) => {
  const [url, setUrl] = useState<string | null>(null);
  // Before the screen is painted, so that the picture does not blink.
  useLayoutEffect(() => {
    if (!file) return;
    const created = URL.createObjectURL(file);
    setUrl(created);
    return () => {
      setUrl(null);
      URL.revokeObjectURL(created);
    };
  }, [file]);
  return url;
};
