import { isPathUnder } from "../navigation/appPaths";
import type { EspaceMembership } from "../records/espace";

export type EspaceSelectionStatus = "loading" | "empty" | "single" | "ready" | "selectionRequired" | "networkError";

/** The person has no active membership in the workspace that is to be opened. */
export class EspaceMembershipError extends Error {}

type Choice = { espace: EspaceMembership | null; selectionStatus: EspaceSelectionStatus };

type ChoiceContext = {
  /** The workspace whose own host the person is on. */
  tenantSubdomain: string | null;
  pathname: string;
  readRemembered: () => number | null;
};

/** Readers of a media library come here without belonging to its workspace. */
const privateCataloguePath = "/espace/mediatheques/catalogue-prive";

const isActive = ({ memberStatus }: EspaceMembership) => memberStatus === "active";

export const statusOfSelected = (espaces: EspaceMembership[]) =>
  espaces.filter(isActive).length === 1 ? "single" : "ready";

/** Which of the person's workspaces is the active one, if any. */
export const chooseEspace = (
  espaces: EspaceMembership[],
  { tenantSubdomain, pathname, readRemembered }: ChoiceContext,
): Choice => {
  const active = espaces.filter(isActive);
  const selectionStatus = statusOfSelected(espaces);

  if (tenantSubdomain !== null) {
    const espace = active.find(({ sousDomaine }) => sousDomaine === tenantSubdomain);
    if (espace) return { espace, selectionStatus };
    if (isPathUnder(pathname, privateCataloguePath)) return { espace: null, selectionStatus: "empty" };
    throw new EspaceMembershipError(
      `Le sous-domaine ${tenantSubdomain} ne correspond à aucune adhésion espace active.`,
    );
  }

  if (espaces.length === 0) return { espace: null, selectionStatus: "empty" };
  const rememberedId = active.length > 1 ? readRemembered() : null;
  const espace = active.length === 1 ? active[0] : active.find(({ espaceId }) => espaceId === rememberedId);
  return espace ? { espace, selectionStatus } : { espace: null, selectionStatus: "selectionRequired" };
};

/** The membership through which the person may open a workspace from here. */
export const requireSelectable = (
  espaces: EspaceMembership[],
  espaceId: number,
  tenantSubdomain: string | null,
): EspaceMembership => {
  const espace = espaces.find((membership) => membership.espaceId === espaceId);
  if (!espace) throw new Error("L’espace sélectionnée ne figure pas dans les adhésions.");
  if (!isActive(espace)) throw new Error("L’espace sélectionnée ne possède pas une adhésion active.");
  if (tenantSubdomain !== null && espace.sousDomaine !== tenantSubdomain)
    throw new Error("L’espace sélectionné doit être ouvert depuis son propre sous-domaine.");
  return espace;
};
