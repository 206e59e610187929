import { Archive, Copy, Pen } from "lucide-react";
import { useMay } from "@/core/workspace/useMay";
import { useAction } from "@/ui/data/useAction";
import { MenuModal } from "@/ui/menu/MenuModal";
import { accountingApi } from "../accountingApi";
import type { ReportDefinition } from "../records/report";
import type { ReportEdition } from "./ReportDefinitionModal";

type ReportMenuProps = { definition: ReportDefinition; onEdit: (edition: ReportEdition) => void };

const iconProps = { size: 18, strokeWidth: 1.75, "aria-hidden": true };

export const ReportMenu = ({ definition, onEdit }: ReportMenuProps) => {
  const may = useMay();
  const archive = useAction(
    ({ definitionId }: ReportDefinition) => accountingApi.archiveReportDefinition(definitionId),
    {
      confirm: ({ name }) => ({
        title: `Archiver le rapport ${name} ?`,
        confirmButtonText: "Archiver le rapport",
        danger: true,
      }),
      success: "Rapport archivé.",
      failure: "Archivage du rapport impossible.",
      // Not the whole module: the archived report can no longer be computed.
      invalidates: [["comptabilite", "reportDefinitions"]],
    },
  );

  const copy = { label: "Copier", icon: <Copy {...iconProps} />, onClick: () => onEdit({ mode: "copy", definition }) };
  const changes = [
    { label: "Nouvelle version", icon: <Pen {...iconProps} />, onClick: () => onEdit({ mode: "version", definition }) },
    { label: "Archiver", icon: <Archive {...iconProps} />, danger: true, onClick: () => archive.run(definition) },
  ];
  const items = [
    ...(may("comptabilite.create") ? [copy] : []),
    ...(may("comptabilite.update") && !definition.systemDefinition ? changes : []),
  ];
  if (items.length === 0) return null;
  return <MenuModal placement="bottom-right" ariaLabel={`Actions sur le rapport ${definition.name}`} items={items} />;
};
