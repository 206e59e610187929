import { Archive, MapPin, Pencil, Plus, Printer } from "lucide-react";
import { useState } from "react";
import { BoutonIcon } from "@/ui/BoutonIcon";
import { Button } from "@/ui/Button";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { FtTable, type FtTableColumn } from "@/ui/FtTable";
import { Input } from "@/ui/inputs/Input";
import { MenuModal } from "@/ui/MenuModal";
import { SectionHeader } from "@/ui/SectionHeader";

const rowActions = (
  <MenuModal
    placement="bottom-right"
    items={[
      { label: "Modifier", icon: <Pencil size={18} strokeWidth={1.75} aria-hidden /> },
      { label: "Archiver", icon: <Archive size={18} strokeWidth={1.75} aria-hidden /> },
    ]}
  />
);

type Facture = { id: number; client: string; echeance: string; isPaid: boolean; total: number };

const clients = ["Épicerie Hanta", "Café Réseau", "Coopérative agricole d’Ambatondrazaka", "Pharmacie du Lac"];

const factures = Array.from(
  { length: 1000 },
  (_, index): Facture => ({
    id: index + 1,
    client: clients[index % clients.length] ?? "",
    echeance: new Date(2025, 2, 1 + (index % 90)).toLocaleDateString("fr-FR"),
    isPaid: index % 3 > 0,
    total: 12_500 * ((index % 17) + 1),
  }),
);

const columns: FtTableColumn<Facture>[] = [
  { key: "numero", header: "Facture", render: ({ id }) => `F-2025-${String(id).padStart(4, "0")}` },
  { key: "client", header: "Client", render: ({ client }) => client },
  { key: "echeance", header: "Échéance", render: ({ echeance }) => echeance },
  {
    key: "statut",
    header: "Statut",
    render: ({ isPaid }) =>
      isPaid ? <span className="text-success">Payée</span> : <span className="text-danger">En retard</span>,
  },
  { key: "total", header: "Total", isNumber: true, render: ({ total }) => `${total.toLocaleString("fr-FR")} Ar` },
  { key: "actions", header: "", render: () => rowActions },
];

const FactureTable = () => {
  const [search, setSearch] = useState("");
  const [opened, setOpened] = useState<Facture>();
  const found = factures.filter(({ client }) => client.toLowerCase().includes(search.toLowerCase()));
  return (
    <>
      <Input label="Rechercher un client" value={search} onChange={(event) => setSearch(event.target.value)} />
      {opened && <p>Facture {opened.id} ouverte</p>}
      <FtTable rows={found} columns={columns} getRowKey={({ id }) => id} onRowClick={setOpened} />
    </>
  );
};

const Cards = () => {
  const [opened, setOpened] = useState("");
  return (
    <>
      {opened && <p>{opened}</p>}
      <CardAccueilGrid>
        <CardAccueil
          image="/icons/icon.svg"
          eyebrow="Dépôt"
          title="Entrepôt d’Ankorondrano"
          statusLabel="Actif"
          statusTone="active"
          fields={[
            { label: "Code", value: "ANK-01" },
            { label: "Adresse", value: "Lot II M 45, Antananarivo" },
          ]}
          metric={{
            value: 128,
            label: "produits",
            chart: { type: "area", categories: ["Mars", "Avril", "Mai", "Juin"], values: [80, 96, 91, 128] },
          }}
          primaryAction={{ label: "Modifier", onClick: () => setOpened("Modifier l’entrepôt") }}
          menu={rowActions}
          onOpen={() => setOpened("Entrepôt d’Ankorondrano")}
        />
        <CardAccueil
          eyebrow="Espace Brevantil"
          title="Café Réseau"
          statusLabel="Suspendu"
          muted
          fields={[
            { label: "Domaine", value: "cafe-reseau.brevantil.test" },
            { label: "Rôle", value: "Caissier" },
          ]}
          menu={rowActions}
        />
        <CardAccueil
          mediaVariant="cover"
          image="/icons/icon.svg"
          eyebrow="Épicerie Hanta"
          title="Responsable de la boutique"
          href="/emplois/12"
          statusLabel="Publiée"
          statusTone="active"
          fields={[{ label: "Lieu", value: "Antsirabe" }]}
          primaryAction={{ label: "Postuler", onClick: () => setOpened("Postuler") }}
          secondaryAction={{ label: "Partager", onClick: () => setOpened("Partager") }}
        />
      </CardAccueilGrid>
      <CardAccueilGrid variant="asset">
        <CardAccueil
          variant="asset"
          eyebrow="Véhicule · VH-0042"
          title="Camionnette de livraison"
          subtitle="Utilitaire diesel · Transport"
          metrics={[
            { label: "État", value: "Bon" },
            { label: "Valeur", value: "32 000 000 Ar" },
            { label: "Santé", value: "84/100" },
          ]}
          fields={[
            { label: "Emplacement", value: "Antananarivo" },
            { label: "Propriétaire", value: "Hanta Rakoto" },
          ]}
          footerNote="Mise à jour : 12 mars 2025"
          primaryAction={{ label: "Voir le détail", onClick: () => setOpened("Camionnette de livraison") }}
          secondaryAction={{ label: "Réparer", onClick: () => setOpened("Réparer la camionnette") }}
          menu={rowActions}
        />
      </CardAccueilGrid>
      <CardAccueilGrid variant="contact">
        <CardAccueil
          variant="contact"
          avatar="T"
          title="Tiana Rabe"
          subtitle="Coopérative agricole d’Ambatondrazaka"
          badges={[{ label: "client", tone: "blue" }, { label: "fournisseur", tone: "green" }, { label: "actif" }]}
          details={["tiana@brevantil.test", "+261 34 00 000 00"]}
          fields={[
            { label: "Affaires ouvertes", value: "1 250 000 Ar" },
            { label: "Responsable", value: "Non affecté" },
          ]}
          actions={<Button>Ouvrir la fiche</Button>}
        />
      </CardAccueilGrid>
    </>
  );
};

/** The blocks of a page, its cards and its tables. */
export default function TablesKit() {
  const [isOnline, setIsOnline] = useState(true);
  return (
    <div className="grid gap-6">
      <div className="flex flex-wrap gap-2">
        <BoutonIcon icon={Printer}>Imprimer</BoutonIcon>
        <BoutonIcon icon={Plus} className="btn-principal">
          Ajouter une ligne
        </BoutonIcon>
        <BoutonIcon icon={Pencil} aria-label="Modifier" />
      </div>
      <SectionHeader
        mode="card"
        titre="Boutique en ligne"
        infos="Les clients voient vos produits et passent commande."
        switchOption={{ id: "boutique", checked: isOnline, disabled: false, onChange: setIsOnline }}
        action={<BoutonIcon icon={MapPin}>Choisir les lieux</BoutonIcon>}
      >
        <p>{isOnline ? "La boutique est ouverte." : "La boutique est fermée."}</p>
      </SectionHeader>
      <Cards />
      <SectionHeader titre="Factures" infos="Mille lignes, pour voir la liste défiler.">
        <FactureTable />
      </SectionHeader>
    </div>
  );
}
