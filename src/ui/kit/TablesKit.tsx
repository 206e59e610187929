/*
 * Shows the blocks of a page, then the table in three situations: squeezed into a narrow box,
 * replaced by a skeleton, and filled with a thousand rows. The invoices are computed once when the
 * module loads and both tables share them along with the column definitions. Searching filters
 * that list in memory.
 */
import { Archive, MapPin, Pencil } from "lucide-react";
import { useState } from "react";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { showToast } from "@/ui/toasts/showToast";
import { BoutonIcon } from "../buttons/BoutonIcon";
import { ListSkeleton } from "../feedback/ListSkeleton";
import { StatusBadge } from "../feedback/StatusBadge";
import { MenuModal } from "../menu/MenuModal";
import { SectionHeader } from "../page/SectionHeader";
import { FtTable, type FtTableColumn } from "../table/FtTable";
import { KitGroup } from "./KitGroup";

type Facture = { id: number; numero: string; client: string; echeance: string; isPaid: boolean; total: number };

const clients = ["Épicerie Hanta", "Café Réseau", "Coopérative agricole d’Ambatondrazaka", "Pharmacie du Lac"];

/**
 * Built from the index alone, so apart from date formatting the rows are the same on each load.
 * Index 0 gives F-2025-0001, due 1 March 2025 (month 2 is March, counted from zero), unpaid,
 * 12,500. Index 90 gives F-2025-0091: 90 % 90 is 0, so the date is 1 March again, and 90 % 17 is
 * 5, so the total is 6 × 12,500 = 75,000. Days past the end of March roll over into April and May,
 * up to 29 May.
 */
const factures = Array.from(
  { length: 1000 },
  (_, index): Facture => ({
    id: index + 1,
    numero: `F-2025-${String(index + 1).padStart(4, "0")}`,
    client: clients[index % clients.length] ?? "",
    echeance: new Date(2025, 2, 1 + (index % 90)).toLocaleDateString("fr-FR"),
    isPaid: index % 3 > 0,
    total: 12_500 * ((index % 17) + 1),
  }),
);

const columns: FtTableColumn<Facture>[] = [
  { key: "numero", header: "Facture", render: ({ numero }) => numero },
  { key: "client", header: "Client", render: ({ client }) => client },
  { key: "echeance", header: "Échéance", render: ({ echeance }) => echeance },
  {
    key: "statut",
    header: "Statut",
    render: ({ isPaid }) =>
      isPaid ? <StatusBadge tone="good">Payée</StatusBadge> : <StatusBadge tone="bad">En retard</StatusBadge>,
  },
  { key: "total", header: "Total", isNumber: true, render: ({ total }) => formatAccountingAmount(total, "MGA") },
  {
    key: "actions",
    header: "",
    // Ignores the row it is drawn for: its entries have no handlers and are the same on each line.
    render: () => (
      <MenuModal
        placement="bottom-right"
        items={[
          { label: "Modifier", icon: <Pencil size={18} strokeWidth={1.75} aria-hidden /> },
          { label: "Archiver", icon: <Archive size={18} strokeWidth={1.75} aria-hidden /> },
        ]}
      />
    ),
  },
];

const FactureList = () => {
  const [search, setSearch] = useState("");
  // Worked out on each render instead of being stored, so it cannot lag behind the search. Case is
  // ignored but accents count: "café" finds the 250 invoices of "Café Réseau", "cafe" finds none.
  // With nothing typed, all 1000 rows remain.
  const found = factures.filter(({ client }) => client.toLowerCase().includes(search.toLowerCase()));
  return (
    <>
      <SmartInput placeholder="Rechercher un client" value={search} onSearchChange={setSearch} />
      <FtTable
        rows={found}
        columns={columns}
        getRowKey={({ id }) => id}
        onRowClick={({ numero }) => showToast("info", `Facture ${numero}`)}
      />
    </>
  );
};

const Blocks = () => {
  // Drives both the switch in the header and the sentence below it, so the two cannot disagree.
  const [isOnline, setIsOnline] = useState(true);
  return (
    <KitGroup title="Blocs d’une page" names="SectionHeader">
      <SectionHeader
        mode="card"
        titre="Boutique en ligne"
        infos="Les clients voient vos produits et passent commande."
        switchOption={{ id: "boutique", checked: isOnline, onChange: setIsOnline }}
        action={<BoutonIcon icon={MapPin}>Choisir les lieux</BoutonIcon>}
      >
        <p>{isOnline ? "La boutique est ouverte." : "La boutique est fermée."}</p>
      </SectionHeader>
      <SectionHeader
        mode="card"
        titre="Points de vente"
        infos=""
        action={<MapPin size={20} strokeWidth={1.75} className="text-accent" aria-hidden />}
        actionPosition="avant"
        onActivate={() => showToast("info", "Points de vente")}
      />
    </KitGroup>
  );
};

/** The blocks of a page and its tables. */
export default function TablesKit() {
  // The first two invoices are enough for the narrow table to show both badges: index 0 is unpaid
  // and index 1 is paid. No onRowClick is given there, unlike in the long list.
  return (
    <div className="grid gap-8">
      <Blocks />
      <KitGroup title="Sans la place d’un tableau" names="FtTable">
        <div className="max-w-100">
          <FtTable rows={factures.slice(0, 2)} columns={columns} getRowKey={({ id }) => id} />
        </div>
      </KitGroup>
      <KitGroup title="Pendant le chargement" names="ListSkeleton">
        <ListSkeleton rows={2} />
      </KitGroup>
      <KitGroup title="Mille lignes" names="FtTable onRowClick">
        <FactureList />
      </KitGroup>
    </div>
  );
}
