import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import { useToday } from "@/core/workspace/espaceTime";
import { useMay } from "@/core/workspace/useMay";
import { type OperationalMetric, OperationalMetrics } from "@/ui/dashboard/OperationalMetrics";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { formatNumber } from "@/ui/format";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";

const RhDashboardPage = () => {
  const may = useMay();
  const ifGranted = <Load,>(permission: EspacePermissionKey, load: Load) => (may(permission) ? load : null);
  const offers = useRhData("offers", ifGranted("rh.recruitment.read", rhApi.offers));
  const applications = useRhData("applications", ifGranted("rh.applications.read", rhApi.applications));
  const employees = useRhData("employees", ifGranted("rh.employees.read", rhApi.employees));
  const queries = [offers, applications, employees];
  useToastFeedback({ error: queries.find(({ error }) => error)?.error?.message });

  const today = useToday();
  const metrics: OperationalMetric[] = [];
  if (offers.data)
    metrics.push({
      label: "Offres ouvertes",
      value: formatNumber(offers.data.filter(({ status, expired }) => status === "published" && !expired).length),
      detail: "Publiées et non expirées",
    });
  if (applications.data)
    metrics.push({
      label: "Candidatures à traiter",
      value: formatNumber(applications.data.filter(({ status }) => status === "received").length),
      detail: "Au statut reçu",
    });
  if (employees.data)
    metrics.push({
      label: "Employés en poste",
      value: formatNumber(
        employees.data.filter(({ startedOn, endedOn }) => startedOn <= today && (!endedOn || endedOn >= today)).length,
      ),
      detail: "Actifs à la date du jour",
    });

  return (
    <PageHeader titre="Suivi de l’équipe" infos="Consultez vos effectifs et l’avancement de vos recrutements.">
      {queries.some(({ isLoading }) => isLoading) ? (
        <div role="status" aria-busy aria-label="Chargement du tableau de bord">
          <CardsSkeleton />
        </div>
      ) : (
        metrics.length > 0 && <OperationalMetrics metrics={metrics} />
      )}
    </PageHeader>
  );
};

export default RhDashboardPage;
