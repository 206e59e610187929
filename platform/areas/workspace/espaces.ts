/*
 * Lists a person's workspaces and assembles what the application needs to open one. `toContexte`
 * joins the workspace, the membership and the regional settings; the bootstrap route adds modules
 * and permissions to it, which spares the client separate calls.
 */
import { espaces as espaceRecords, type Membre, membres, type StoredEspace } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { permissionDecisions } from "@platform/core/auth/rolePermissions";
import { espaceScope, userScope } from "@platform/core/scopes";
import type { Store } from "@platform/core/store";
import type { Espace, EspaceBootstrap, EspaceContexte, EspaceMembership } from "@/core/records/espace";
import { toEspaceMember } from "./members/membres";
import { listModuleAccess } from "./modules/espaceModules";

/** The workspaces of a person, and what the application needs to open one of them. */
export const espaces: Area = ({ get }) => {
  // Memberships of every status are listed, with `memberStatus` to tell them apart; a suspended
  // member still sees the workspace here.
  get("/espaces", userScope, ({ store, utilisateur: { utilisateurId } }) =>
    store
      .acrossEspaces(membres)
      .where({ utilisateurId })
      .map(({ espaceId, role, status }): EspaceMembership => {
        // A membership whose workspace is gone refuses the whole list instead of being skipped.
        const espace = store(espaceRecords).require(espaceId, "Cet espace n’existe plus.");
        const { verified, nom, sousDomaine, logoUrl } = espace;
        return { espaceId, verified, nom, sousDomaine, logoUrl, role, memberStatus: status };
      }),
  );

  get("/espaces/contexte", espaceScope, ({ store, espace, membre }) => toContexte(store, espace, membre));

  get(
    "/espaces/bootstrap",
    espaceScope,
    ({ store, own, espace, membre }): EspaceBootstrap => ({
      contexte: toContexte(store, espace, membre),
      modules: listModuleAccess(store, own),
      permissions: permissionDecisions(membre.role),
    }),
  );
};

/**
 * Leaves out the time zone and the currency, which `toContexte` returns under `parametres`.
 */
export const toEspace = ({ fuseauHoraire: _, devise: __, ...espace }: StoredEspace): Espace => espace;

export const toContexte = (store: Store, espace: StoredEspace, membre: Membre): EspaceContexte => ({
  espace: toEspace(espace),
  membre: toEspaceMember(store, membre),
  parametres: { fuseauHoraire: espace.fuseauHoraire, devise: espace.devise },
});
