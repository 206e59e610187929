import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import { useObjectUrl } from "@/ui/inputs/files/useObjectUrl";
import { isRhPosterFile, isRhPosterSize, type RhPoster, rhPosterRefused, rhPosterUnreadable } from "../records/offer";

/** The poster of an offer form: the stored one, until another is chosen or it is removed. */
export const useRhOfferPoster = (stored: RhPoster | null) => {
  const [selected, setSelected] = useState<{ file: File; width: number; height: number } | null>(null);
  const [isRemoved, setRemoved] = useState(false);
  const url = useObjectUrl(selected?.file ?? null);
  // The result of a reading that was followed by another one, or by `reset`, is dropped.
  const reading = useMutation({ mutationFn: readPoster });

  const reset = () => {
    reading.reset();
    setSelected(null);
    setRemoved(false);
  };
  const select = (file: File) =>
    reading.mutate(file, {
      onSuccess: (size) => {
        setSelected({ file, ...size });
        setRemoved(false);
      },
    });
  const remove = () => {
    reset();
    setRemoved(true);
  };

  const chosen = selected && url ? { url, width: selected.width, height: selected.height } : null;
  return {
    poster: isRemoved || selected ? chosen : stored,
    file: selected?.file ?? null,
    isRemoved,
    isChanged: selected !== null || isRemoved,
    isPending: reading.isPending,
    error: reading.error,
    select,
    remove,
    reset,
  };
};

const readPoster = async (file: File) => {
  if (!isRhPosterFile(file)) throw new Error(rhPosterRefused);
  const image = document.createElement("img");
  image.src = URL.createObjectURL(file);
  try {
    await image.decode();
    const size = { width: image.naturalWidth, height: image.naturalHeight };
    if (isRhPosterSize(size)) return size;
  } catch {
    // What the browser can't decode is told like what is too large.
  } finally {
    URL.revokeObjectURL(image.src);
  }
  throw new Error(rhPosterUnreadable);
};
