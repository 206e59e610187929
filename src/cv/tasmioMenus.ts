import { cvModuleRootPath } from "@/core/navigation/appPaths";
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
    { href: "/espace/tasmio/documents", label: "Documents de l’espace" },
    { href: "/espace/tasmio/models", label: "Modèles", alwaysVisible: true },
    { href: "/espace/tasmio/offres-cv", label: "Crédits" },
  ],
};
