/*
 * Lists the works present on one computer, with a search on their titles. The term is local state,
 * and the visible rows are worked out again from the full inventory on each render, so clearing
 * the box brings every row back. The count in the heading is that of the whole inventory and does
 * not move with the search.
 */
import { Film } from "lucide-react";
import { useState } from "react";
import { searchRows } from "@/core/values/searchRows";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatNumber } from "@/ui/format";
import { Input } from "@/ui/inputs/Input";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable } from "@/ui/table/FtTable";
import { entityTypeLabels, referenceKey } from "../records/catalogue";
import type { MediathequeDevice } from "../records/devices";

/** The works that stand on the computer. */
export const DeviceInventory = ({ device: { inventory } }: { device: MediathequeDevice }) => {
  const [search, setSearch] = useState("");
  const found = searchRows(inventory, search, ({ titrePrincipal }) => [titrePrincipal]);
  // The reference key identifies a row, so it must be unique in the inventory. The empty state is
  // told whether a term is set, which separates a search without result from a computer without
  // content. An unknown year becomes a dash.
  return (
    <section className="grid gap-4">
      <SectionHeader
        titre="Contenus disponibles sur cet ordinateur"
        infos={`${formatNumber(inventory.length)} références du catalogue confirmées par le service Windows.`}
      />
      <Input
        type="search"
        mode="label"
        label="Rechercher un titre"
        value={search}
        onChange={(event) => setSearch(event.target.value)}
      />
      {found.length === 0 ? (
        <EmptyState
          isSearch={Boolean(search)}
          icon={Film}
          titre="Aucun contenu à afficher"
          text="Le service Windows n’a encore confirmé aucun contenu."
        />
      ) : (
        <FtTable
          rows={found}
          getRowKey={referenceKey}
          columns={[
            { key: "title", header: "Titre", render: ({ titrePrincipal }) => titrePrincipal },
            { key: "type", header: "Type", render: ({ entityType }) => entityTypeLabels[entityType] },
            { key: "year", header: "Année", isNumber: true, render: ({ anneeSortie }) => anneeSortie ?? "—" },
          ]}
        />
      )}
    </section>
  );
};
