import { useLayoutEffect, useState } from "react";

/** An object URL to preview a chosen file, revoked when no longer needed. */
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
