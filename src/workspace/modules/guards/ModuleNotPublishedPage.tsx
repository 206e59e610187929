/*
 * Shows a fixed 404 screen that speaks of a missing resource and doesn't name the module. Both
 * module guards use it, and its one button leads back to the start of the workspace.
 */
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { StatusScreen } from "@/ui/page/status/StatusScreen";

/** Stands in place of a module that the platform doesn't offer. */
export const ModuleNotPublishedPage = () => {
  const router = useWorkspaceRouter();
  return (
    <StatusScreen
      mode="module"
      code={404}
      label="Ressource introuvable"
      title="Cette ressource n’existe pas."
      description="La page demandée est introuvable."
      reference="RESSOURCE • 404"
      labelledBy="module-not-published-title"
      action={
        <Button look="main" onClick={() => router.push("/espace")}>
          Retourner à l’espace
        </Button>
      }
    />
  );
};
