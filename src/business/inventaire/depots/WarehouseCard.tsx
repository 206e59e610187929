import { Archive, Pen } from "lucide-react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { MenuModal } from "@/ui/menu/MenuModal";
import type { Warehouse } from "../records/warehouse";
import picture from "./warehouse.svg";

type WarehouseCardProps = { warehouse: Warehouse; isBusy: boolean; onEdit: () => void; onArchive: () => void };

/** A line that rises to the count: the server keeps no history of it. */
const risingTo = (count: number) => [0.4, 0.55, 0.8, 1].map((share) => Math.round(count * share));

export const WarehouseCard = ({ warehouse, isBusy, onEdit, onArchive }: WarehouseCardProps) => {
  const { depotId, name, code, address, active, productCount } = warehouse;
  const router = useWorkspaceRouter();
  const may = useMay();
  const mayChange = may("inventaire.update");
  const edit = { label: "Modifier", icon: <Pen size={18} strokeWidth={1.75} aria-hidden />, onClick: onEdit };

  return (
    <CardAccueil
      image={picture}
      imageAlt="Dépôt"
      eyebrow="Dépôt"
      title={name}
      statusLabel={active ? "Actif" : "Archivé"}
      statusTone={active ? "good" : "neutral"}
      muted={!active}
      fields={[
        { label: "Code", value: code || "-" },
        { label: "Adresse", value: address || "-" },
      ]}
      metric={{
        value: productCount,
        label: productCount > 1 ? "produits" : "produit",
        chart: { values: risingTo(productCount) },
      }}
      onOpen={() => router.push(`/espace/inventaire/depots/${depotId}`)}
      primaryAction={mayChange ? edit : undefined}
      menu={
        mayChange && (
          <MenuModal
            placement="bottom-right"
            ariaLabel={`Actions sur le dépôt ${name}`}
            items={[
              { key: "edit", ...edit },
              {
                key: "archive",
                label: "Archiver",
                icon: <Archive size={18} strokeWidth={1.75} aria-hidden />,
                danger: true,
                disabled: !active || isBusy,
                onClick: onArchive,
              },
            ]}
          />
        )
      }
    />
  );
};
