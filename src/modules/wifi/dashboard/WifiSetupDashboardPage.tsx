import { Circle, CircleCheck } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { useWifiResource } from "../useWifiResource";
import { wifiApi } from "../wifiApi";
import WifiDashboardPage from "./WifiDashboardPage";

const WifiSetupDashboardPage = () => {
  const may = useMay();
  return <WifiDashboardPage checklist={may("wifi.settings.manage") && <SetupChecklist />} />;
};

const loadSteps = async () => {
  const [sites, plans] = await Promise.all([wifiApi.sites(), wifiApi.plans()]);
  return [
    {
      label: "1. Site",
      description: "Créez le lieu où le service Wi‑Fi sera exploité.",
      href: "/espace/wifi",
      isReady: sites.length > 0,
    },
    {
      label: "2. Plan d’accès",
      description: "Définissez les offres réutilisables par les sites.",
      href: "/espace/wifi/plans",
      isReady: plans.some(({ active }) => active),
    },
  ];
};

/** Leads a new workspace to its first site and its first active plan, then disappears. */
const SetupChecklist = () => {
  const {
    data: steps,
    error,
    refetch,
  } = useWifiResource(["setup"], loadSteps, {
    refreshOn: ["wifi:siteChanged", "wifi:planChanged"],
  });
  const checking = "Vérification de la configuration Wi-Fi";
  if (error) return <ErrorPage mode="banner" title={`${checking} impossible`} error={error} onRetry={refetch} />;
  // Takes no room: most workspaces have nothing left to set up, and their figures would jump.
  if (!steps) return <div role="status" aria-busy aria-label={checking} className="sr-only" />;

  const next = steps.find(({ isReady }) => !isReady);
  if (!next) return null;
  return (
    <SectionHeader
      mode="card"
      titre="Préparer le Wi‑Fi"
      infos="Configurez les éléments globaux, puis ouvrez un site pour poursuivre son installation."
    >
      <ol className="divide-y divide-line">
        {steps.map(({ label, description, href, isReady }) => (
          <li key={label} className="flex items-center gap-3 py-2">
            {isReady ? (
              <CircleCheck role="img" aria-label="Étape terminée" size={20} className="shrink-0 text-success" />
            ) : (
              <Circle role="img" aria-label="Étape à faire" size={20} className="shrink-0 text-muted" />
            )}
            <div className="min-w-0 flex-1">
              <strong className="font-semibold">{label}</strong>
              <p className="text-muted text-sm">{description}</p>
            </div>
            <WorkspaceLink href={href} className="btn-blanc">
              {isReady ? "Voir" : "Configurer"}
            </WorkspaceLink>
          </li>
        ))}
      </ol>
      <p>
        Étape suivante :{" "}
        <WorkspaceLink href={next.href} className="font-semibold text-accent underline">
          {next.label}
        </WorkspaceLink>
      </p>
    </SectionHeader>
  );
};

export default WifiSetupDashboardPage;
