import { useReturnHref } from "@/core/navigation/useReturnHref";

/** In a split pane, a step replaces the page rather than mount another: the questionnaire keeps its answers. */
export const samePage = { keepPage: true };

/** Hands `returnTo` on to another page of the editor, so that the last way back still leads there. */
export const useWithReturnTo = () => {
  const returnHref = useReturnHref();
  return (path: string) => {
    if (!returnHref) return path;
    return `${path}${path.includes("?") ? "&" : "?"}returnTo=${encodeURIComponent(returnHref)}`;
  };
};
