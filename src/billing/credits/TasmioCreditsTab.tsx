/*
 * Shows the balance of TASMIO credits and the journal of their movements. When the credits are
 * null, two locked sections with the same headings take their place, so the tab keeps its shape
 * for a member without the right to read them.
 */
import { Lock } from "lucide-react";
import type { CreditBalance, CreditEntry } from "@/core/records/espace";
import { countOf } from "@/core/values/countOf";
import { EspaceMoment } from "@/ui/EspaceMoment";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatNumber } from "@/ui/format";
import type { FtTableColumn } from "@/ui/table/FtTable";
import { BillingSection, Figures, TableSection } from "./BillingSection";

/** Null for a member who may not read the credits. */
type TasmioCreditsTabProps = { credits: { balance: CreditBalance; entries: CreditEntry[] } | null };

/**
 * The headings stand apart because the readable and the locked form both spread them.
 */
const balanceHeading = {
  titre: "Crédits TASMIO",
  infos: "Les crédits financent les exports payants TASMIO, indépendamment du plan professionnel.",
};
const entriesHeading = { titre: "Mouvements de crédits", infos: "Historique des crédits et débits de l’espace." };

/**
 * Any `entryType` other than "credit" reads "Débit".
 */
const columns: FtTableColumn<CreditEntry>[] = [
  { key: "type", header: "Type", render: ({ entryType }) => (entryType === "credit" ? "Crédit" : "Débit") },
  {
    key: "credits",
    header: "Crédits",
    isNumber: true,
    isKeyFigure: true,
    // The quantity appears as recorded, with no sign added here; the type column tells which way
    // it went.
    render: ({ quantiteCredits }) => formatNumber(quantiteCredits),
  },
  { key: "reason", header: "Motif", label: "", fullWidth: true, render: ({ reason }) => reason },
  { key: "balance", header: "Solde après", isNumber: true, render: (entry) => formatNumber(entry.soldeApresCredits) },
  { key: "date", header: "Date", label: "", render: ({ dateCreation }) => <EspaceMoment at={dateCreation} /> },
];

export const TasmioCreditsTab = ({ credits }: TasmioCreditsTabProps) => {
  // Null isn't the same as an empty journal: with no entries the balance still shows, and the
  // table gives way to "Aucun mouvement".
  if (!credits) return <Unavailable />;
  return (
    <>
      <BillingSection
        {...balanceHeading}
        link={{ href: "/espace/facturation-credits/tarifs-tasmio", label: "Voir le tarif TASMIO" }}
      >
        <Figures
          details={[
            ["Solde", countOf(credits.balance.soldeCredits, "crédit")],
            ["Dernière modification", <EspaceMoment at={credits.balance.dateModification} />],
          ]}
        />
      </BillingSection>
      <TableSection
        {...entriesHeading}
        rows={credits.entries}
        columns={columns}
        getRowKey={({ espaceCreditEntryId }) => espaceCreditEntryId}
        empty={{ titre: "Aucun mouvement", text: "Le journal des crédits est vide." }}
      />
    </>
  );
};

/**
 * The link to the prices is left out: that page asks for `espace.credits.read` too, the very right
 * whose lack leads here.
 */
const Unavailable = () => (
  <>
    <BillingSection {...balanceHeading}>
      <EmptyState
        isAllowed={false}
        icon={Lock}
        titre="Solde indisponible"
        text="Votre rôle ne permet pas de consulter les données de crédit."
      />
    </BillingSection>
    <BillingSection {...entriesHeading}>
      <EmptyState
        isAllowed={false}
        icon={Lock}
        titre="Mouvements indisponibles"
        text="Votre rôle ne permet pas de consulter le journal des crédits."
      />
    </BillingSection>
  </>
);
