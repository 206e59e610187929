import { useModules } from "@/core/workspace/contextModules";
import { ErrorPage } from "@/ui/page/status/ErrorPage";

/** Stands in place of a page that needs to know the workspace's modules. */
export const CatalogueError = ({ title }: { title: string }) => {
  const { refreshModules } = useModules();
  return (
    <ErrorPage
      title={title}
      error={new Error("Le catalogue des applications est indisponible.")}
      onRetry={refreshModules}
    />
  );
};
