import { useModules } from "@/core/workspace/contextModules";
import { Button } from "@/ui/buttons/Button";

/** Stands in the launcher while the platform's applications aren't known. */
export const NoApplications = () => {
  const { loading, refreshModules } = useModules();
  return (
    <div role="status" className="flex flex-col items-start gap-3 p-2 text-muted">
      {loading ? "Chargement des applications…" : "Les applications ne peuvent pas être affichées pour le moment."}
      {!loading && <Button onClick={() => refreshModules().catch(() => {})}>Réessayer</Button>}
    </div>
  );
};
