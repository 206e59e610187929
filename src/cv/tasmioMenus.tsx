import { cvCreditsPath, cvModuleRootPath } from "@/core/navigation/appPaths";
import type { ModuleShellConfig } from "@/workspace/modules/ModuleShell";

/** For a person's own documents, on the platform's host. */
export const tasmioModuleConfig: ModuleShellConfig = {
  moduleKey: "tasmio",
  titre: "TASMIO",
  tabs: [
    { href: cvModuleRootPath, label: "Accueil" },
    { href: "/espace/tasmio/documents", label: "Mes documents", alwaysVisible: true },
    { href: "/emplois", label: "Offres d’emploi" },
    { href: "/espace/tasmio/candidatures", label: "Mes candidatures" },
    { href: "/espace/tasmio/models", label: "Nos Modèles" },
  ],
};

/** For a workspace that writes documents for its clients. */
export const tasmioEnterpriseModuleConfig: ModuleShellConfig = {
  moduleKey: "tasmio",
  titre: "TASMIO Entreprise",
  tabs: [
    { href: cvModuleRootPath, label: "Accueil" },
    { href: "/espace/tasmio/prestations", label: "Prestations", alwaysVisible: true },
    {
      href: "/espace/tasmio/documents",
      // Whole, it would push both pinned tabs out of a phone's row.
      label: (
        <span>
          Documents<span className="max-sm:sr-only"> de l’espace</span>
        </span>
      ),
      alwaysVisible: true,
    },
    { href: "/espace/tasmio/candidatures", label: "Mes candidatures" },
    { href: "/espace/tasmio/models", label: "Modèles" },
    { href: cvCreditsPath, label: "Crédits" },
  ],
};
