import { currentLocationUrl } from "@/core/shell/nativeBridge";

/**
 * Whether the next page is on its way already. A new session draws every page afresh, also the one that the person is
 * leaving: it must not start over.
 */
export const isPageLeft = (pathname: string) => currentLocationUrl().pathname !== pathname;
