/*
 * Pairs each place type with its French label; the Record type demands an entry for every
 * LieuType.
 */
import type { LieuType } from "@/core/records/lieu";

export const lieuTypeLabels: Record<LieuType, string> = {
  site: "Site",
  batiment: "Bâtiment",
  bureau: "Bureau",
  entrepot: "Entrepôt",
  point_vente: "Point de vente",
  salle: "Salle",
  siege_social: "Siège social",
  autre: "Autre",
};
