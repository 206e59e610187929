import type { ComponentType, PropsWithChildren } from "react";

export type PageLoader = () => Promise<{ default: ComponentType }>;
export type LayoutLoader = () => Promise<{ default: ComponentType<PropsWithChildren> }>;

/** A URL pattern, the layouts around its page from the outermost in, and the page. */
export type Route = { path: string; layouts: LayoutLoader[]; page: PageLoader };
