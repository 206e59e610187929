import { createContext, useContext, useInsertionEffect, useRef } from "react";
import type { Location } from "react-router";

/** Where a person finds a page that is mounted. */
export const pagePlaces = ["sur cette page", "dans un autre panneau", "sur une autre page"] as const;
export type PagePlace = (typeof pagePlaces)[number];

/** What the workspace knows of a page that it may keep mounted while it shows others. */
export type MountedPage = {
  visit: string;
  /** Whether the page stays as it is when the application goes to a location, or returns to it. */
  staysAt: (next: Location, isReturn: boolean) => boolean;
  findPlace: () => PagePlace;
};

export const MountedPageContext = createContext<MountedPage | null>(null);

export type UnsavedWork = {
  /** Null outside the workspace, where one page is mounted at a time. */
  page: MountedPage | null;
  hasChanges: () => boolean;
};

const mountedWork = new Set<UnsavedWork>();

/** The unsaved work of all pages, hidden ones included, that a way out would lose. */
export const findUnsavedWork = (isLost: (work: UnsavedWork) => boolean) =>
  [...mountedWork].filter((work) => isLost(work) && work.hasChanges());

/** Whether a mounted page holds unsaved work. */
export const hasUnsavedWork = (visit: string) => findUnsavedWork(({ page }) => page?.visit === visit).length > 0;

/** Stands for the page of work that comes back with it, wherever the application goes. */
export const anyPage: MountedPage = { visit: "", staysAt: () => true, findPlace: () => "sur une autre page" };

/** For a page that has done its work, and leads on from it: what is still typed there is no loss. */
export const forgetUnsavedWork = () => {
  for (const work of mountedWork) if (work.page !== anyPage) mountedWork.delete(work);
};

/** For work that comes back with its page, and is lost with the window alone. */
export const keepLastingWork = (hasChanges: () => boolean) => void mountedWork.add({ page: anyPage, hasChanges });

/**
 * Every way out of the page asks first while `hasChanges` says so. It is only called then, never while typing, and must be
 * pure: the workspace also calls it while it renders the next page.
 */
export const useUnsavedWork = (hasChanges: () => boolean) => {
  const page = useContext(MountedPageContext);
  const latest = useRef(hasChanges);
  // The other effects are cleaned up while `Activity` hides the page, which still holds the work.
  useInsertionEffect(() => {
    latest.current = hasChanges;
  });
  useInsertionEffect(() => {
    const work: UnsavedWork = { page, hasChanges: () => latest.current() };
    mountedWork.add(work);
    return () => void mountedWork.delete(work);
  }, [page]);
};
