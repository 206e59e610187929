/*
 * Shows the AI credits of an espace from a single summary that the page has already loaded: first
 * the wallet with its warnings, then tables of use, operations and movements. The columns that
 * several tables share are made once, outside the components, and typed by the few fields they
 * read, so they fit different kinds of rows. Only the names of the modules come from elsewhere,
 * through a hook.
 */
import type { PropsWithChildren } from "react";
import { wordOf } from "@/core/values/words";
import { useModules } from "@/core/workspace/contextModules";
import { EspaceMoment } from "@/ui/EspaceMoment";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { formatDate, formatNumber } from "@/ui/format";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { type IaEspaceSummary, iaMovementWords, iaOperationWords } from "../records/iaEspaceSummary";
import { BillingSection, Figures, TableSection } from "./BillingSection";

/**
 * The two fields a row needs for the shared feature columns; the rows of use and those of the
 * history both have them.
 */
type Feature = { module: string; fonctionnalite: string };

/**
 * Looked up with what `featureKey` builds, so an entry must be written as "module:fonctionnalite".
 */
const featureLabels: Record<string, string> = {
  "tasmio:import": "Import de document TASMIO",
  "tasmio:preparationOcr": "Lecture du document TASMIO",
  "tasmio:suggestion": "Suggestion TASMIO",
  "tasmio:generation": "Rédaction TASMIO",
  "tasmio:suppressionFond": "Retrait du fond d’une image",
  "ocr:analyse": "Lecture et analyse de document",
  "mediatheques:assistant": "Assistant Médiathèques",
};

/**
 * Serves to find the label and as the row key of the table of use, which therefore needs each pair
 * at most once. A row with "ocr" and "analyse" gives "ocr:analyse", shown as "Lecture et analyse
 * de document".
 */
const featureKey = ({ module, fonctionnalite }: Feature) => `${module}:${fonctionnalite}`;

/**
 * `Key` is taken from the argument, so the column asks of a row only that one numeric field. That
 * is how `creditsColumn` fits the rows by feature, by member and by day alike.
 */
const numberColumn = <Key extends string>(key: Key, header: string): FtTableColumn<Record<Key, number>> => ({
  key,
  header,
  isNumber: true,
  render: (row) => formatNumber(row[key]),
});
const creditsColumn = numberColumn("credits", "Crédits");
const dateColumn: FtTableColumn<{ dateCreation: string }> = {
  key: "date",
  header: "Date",
  render: ({ dateCreation }) => <EspaceMoment at={dateCreation} />,
};
/**
 * A component, not a plain function, because it calls a hook, which a column's `render` callback
 * must not do itself. A module that isn't in the list shows its code.
 */
const ModuleName = ({ code }: { code: string }) =>
  useModules().modules.find(({ codeModule }) => codeModule === code)?.nomModule ?? code;

const featureColumns: FtTableColumn<Feature>[] = [
  { key: "module", header: "Module", render: ({ module }) => <ModuleName code={module} /> },
  {
    key: "feature",
    header: "Fonction",
    label: "",
    // A pair without a label shows its `fonctionnalite` as received, so a new one still appears in
    // the table.
    render: (row) => featureLabels[featureKey(row)] ?? row.fonctionnalite,
  },
];

/**
 * `Wallet` and `Notice` are constants defined further down. That works because they are read only
 * when this component is drawn, after the whole module has run; using them at the top level here
 * would throw.
 */
export const IaCreditsTab = ({ summary }: { summary: IaEspaceSummary }) => (
  <>
    <Wallet summary={summary} />
    <TableSection
      titre="Utilisation de l’IA"
      infos="Répartition des crédits consommés pendant la période actuelle."
      rows={summary.parFonctionnalite}
      columns={[...featureColumns, numberColumn("operations", "Traitements"), creditsColumn]}
      getRowKey={featureKey}
      empty={{ titre: "Aucune consommation", text: "Aucun traitement IA facturé pendant cette période." }}
    />
    <TableSection
      titre="Utilisation par membre"
      infos="Chaque membre dispose d’une limite individuelle et utilise uniquement les crédits de cet espace."
      rows={summary.parUtilisateur}
      columns={[
        { key: "member", header: "Membre", render: (row) => row.email ?? `Utilisateur ${row.utilisateurId}` },
        creditsColumn,
      ]}
      getRowKey={({ utilisateurId }) => utilisateurId}
      empty={{ titre: "Aucune consommation", text: "Les membres n’ont pas encore utilisé l’IA pendant cette période." }}
    />
    <TableSection
      titre="Historique IA"
      infos="Les échecs et opérations à rapprocher restent visibles sans débit injustifié."
      rows={summary.operations}
      columns={[
        dateColumn,
        ...featureColumns,
        {
          key: "status",
          header: "État",
          label: "",
          render: ({ statut }) => <StatusWord words={iaOperationWords} value={statut} />,
        },
        numberColumn("creditsDebites", "Crédits"),
      ]}
      getRowKey={({ id }) => id}
      empty={{ titre: "Aucune opération", text: "L’historique IA de cet espace est vide." }}
    />
    <TableSection
      titre="Évolution quotidienne"
      infos="Crédits débités par jour pendant la période actuelle."
      rows={summary.parJour}
      columns={[{ key: "day", header: "Jour", render: ({ jour }) => formatDate(jour) }, creditsColumn]}
      getRowKey={({ jour }) => jour}
      empty={{
        titre: "Aucune évolution",
        text: "La consommation quotidienne apparaîtra après les premiers traitements IA.",
      }}
    />
    <TableSection
      titre="Mouvements IA"
      infos="Achats, allocations, consommations et ajustements de cet espace."
      rows={summary.mouvements}
      columns={[
        dateColumn,
        {
          key: "type",
          header: "Type",
          label: "",
          render: ({ typeMouvement }) => wordOf(iaMovementWords, typeMouvement),
        },
        { key: "origin", header: "Origine", render: ({ origine }) => origine },
        { ...numberColumn("variation", "Variation"), isKeyFigure: true },
        numberColumn("soldeApres", "Solde après"),
        { key: "reason", header: "Motif", label: "", fullWidth: true, render: ({ motif }) => motif ?? "—" },
      ]}
      getRowKey={({ id }) => id}
      empty={{ titre: "Aucun mouvement", text: "Le journal des crédits IA est vide." }}
    />
  </>
);

/**
 * The two warnings don't depend on each other: both, one or none may show. The one about the
 * espace speaks of waiting for the renewal only if the wallet was given included credits; with
 * `creditsInclusAttribues` at 0, buying a pack is the only way it names.
 */
const Wallet = ({ summary }: { summary: IaEspaceSummary }) => {
  // `disponible` is shown as the summary gives it, not added up from the two balances. The credits
  // consumed are the one figure worked out here, from the same rows as the table of use: rows of
  // 30 and 12 credits show 42, and no rows show 0.
  const { wallet, disponible, parFonctionnalite, alerte, alerteUtilisateur } = summary;
  return (
    <BillingSection
      titre="Consommation IA"
      infos="Crédits propres à cet espace. Les crédits inclus se renouvellent avec le plan ; les crédits achetés restent disponibles sans expiration."
      link={{ href: "/espace/facturation-credits/tarifs-ia", label: "Voir les tarifs IA" }}
    >
      <Figures
        details={[
          ["Inclus restants", formatNumber(wallet.soldeInclus)],
          ["Achetés restants", formatNumber(wallet.soldeAchete)],
          ["Disponibles", formatNumber(disponible)],
          ["Crédits consommés", formatNumber(parFonctionnalite.reduce((sum, { credits }) => sum + credits, 0))],
          ["Renouvellement", <EspaceMoment at={wallet.periodeFin} />],
        ]}
      />
      {alerte && (
        <Notice>
          Le solde IA de cet espace approche de sa limite. Vous pouvez acheter un pack
          {wallet.creditsInclusAttribues > 0 && " ou attendre le renouvellement"}.
        </Notice>
      )}
      {alerteUtilisateur && (
        <Notice>
          Votre limite individuelle IA approche : les autres membres conservent l’accès à leur part de cet espace.
        </Notice>
      )}
    </BillingSection>
  );
};

/**
 * `role="status"` lets a screen reader announce the text without interrupting what it is reading.
 */
const Notice = ({ children }: PropsWithChildren) => (
  <p role="status" className="rounded-control bg-warning-soft p-3 text-warning">
    {children}
  </p>
);
