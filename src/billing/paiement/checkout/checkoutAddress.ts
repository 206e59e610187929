import { isSafeInternalPath } from "@/core/navigation/appPaths";
import { tenantUrl } from "@/core/navigation/hosts/tenantDomain";
import type { EspaceMembership } from "@/core/records/espace";
import { signedParameters } from "../../records/checkout";

const missingParameter = (name: string) => new Error(`Le paramètre ${name} du lien de paiement est absent.`);

/** The path to go back to, or why the address has none. */
export const readReturnPath = (address: URLSearchParams) => {
  const path = address.get("return");
  if (!path?.trim()) return missingParameter("return");
  return isSafeInternalPath(path) ? path : new Error("Le chemin de retour du paiement est invalide.");
};

/** The query that loads the checkout of an address. */
export const checkoutQuery = (address: URLSearchParams, promoCode: string) => {
  const query = new URLSearchParams();
  for (const name of signedParameters) {
    const value = address.get(name);
    if (!value?.trim()) throw missingParameter(name);
    query.set(name, value);
  }
  if (promoCode.trim()) query.set("promoCode", promoCode.trim());
  return query;
};

type Memberships = { espaces: Pick<EspaceMembership, "espaceId" | "sousDomaine">[]; isLoading: boolean };

/** A workspace's page is on that workspace's own host. */
export const returnUrlOf = (path: string, { sousDomaine }: Pick<EspaceMembership, "sousDomaine">) =>
  path.startsWith("/espace") ? tenantUrl(sousDomaine, path) : path;

/** Null while the memberships that would name the workspace's host are loading. */
export const returnDestinationOf = (path: string, espaceId: number | null, { espaces, isLoading }: Memberships) => {
  if (!path.startsWith("/espace")) return path;
  if (espaceId === null) throw new Error("Le paiement cible une route d’espace sans espace associé.");
  const membership = espaces.find((espace) => espace.espaceId === espaceId);
  if (membership) return returnUrlOf(path, membership);
  if (isLoading) return null;
  throw new Error("L’espace associé au paiement n’est pas disponible dans ce compte.");
};
