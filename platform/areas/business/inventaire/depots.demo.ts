import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { addWarehouse } from "./depots";

export const depotsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  addWarehouse(own, { name: "Dépôt principal", code: "MAIN", lieuId: demo.entrepot, active: true });
  addWarehouse(own, { name: "Réserve de la boutique", code: "BOUT", lieuId: demo.boutique, active: true });
  addWarehouse(own, { name: "Ancienne remise", code: null, lieuId: demo.boutique, active: false });
};
