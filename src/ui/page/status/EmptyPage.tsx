import { EmptyState, type EmptyStateProps } from "../../feedback/EmptyState";
import { useDocumentTitle } from "../header/useDocumentTitle";

/** Stands in place of a page, also where `PageHeader` shows nothing: at an address that the person may not open. */
export const EmptyPage = (props: EmptyStateProps & { titre: string }) => {
  useDocumentTitle(props.titre, true);
  return <EmptyState {...props} titleAs="h1" />;
};
