/*
 * Connects the catalogue's search bar to the workspace router, so that a searched text opens its
 * results page.
 */
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { MediathequeSearchBar } from "../catalogue/MediathequeSearchBar";
import { catalogueSearchPath } from "./catalogueSearchPath";

type SearchCatalogueBarProps = { placeholder?: string; required?: boolean };

/** Leads to the results of what is typed. */
export const SearchCatalogueBar = (bar: SearchCatalogueBarProps) => {
  const router = useWorkspaceRouter();
  // An empty text leads nowhere here, although `catalogueSearchPath` would turn it into the whole
  // catalogue.
  return <MediathequeSearchBar {...bar} onSearch={(text) => text && router.push(catalogueSearchPath(text))} />;
};
