import { useEffect, useEffectEvent } from "react";

/** Whether a mounted page, also a hidden one, holds work that would be lost with it. */
export type UnsavedWork = { hasChanges: () => boolean };

const unsavedWork = new Set<UnsavedWork>();

export const findUnsavedWork = () => [...unsavedWork].filter(({ hasChanges }) => hasChanges());

/** Every way out of the page asks first while `hasChanges` says so. It is only called then, never while typing. */
export const useUnsavedWork = (hasChanges: () => boolean) => {
  const ask = useEffectEvent(hasChanges);
  useEffect(() => {
    const work: UnsavedWork = { hasChanges: () => ask() };
    unsavedWork.add(work);
    return () => void unsavedWork.delete(work);
  }, []);
};
