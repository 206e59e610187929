/*
 * Pairs each catalogue module with the access record that has the same codeModule, in catalogue
 * order. An access without a catalogue module is left out silently.
 */
import type { EspaceModuleAccess } from "@/core/records/espace";
import type { CatalogModule } from "@/core/workspace/contextModules";

/** A module of the platform, and whether the workspace uses it. */
export type EspaceModule = CatalogModule & { access: EspaceModuleAccess };

export const joinEspaceModules = (modules: CatalogModule[], accesses: EspaceModuleAccess[]): EspaceModule[] =>
  modules.map((module) => {
    const access = accesses.find(({ codeModule }) => codeModule === module.codeModule);
    // Without this throw, a module would go on with an undefined access, which EspaceModule rules
    // out.
    if (!access) throw new Error(`L’accès espace du module ${module.codeModule} est absent.`);
    return { ...module, access };
  });
