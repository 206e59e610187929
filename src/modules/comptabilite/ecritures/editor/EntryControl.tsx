import { Paperclip } from "lucide-react";
import { useState } from "react";
import { OperationPanel } from "@/business/operation/OperationPanel";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { DetailList } from "@/ui/cards/DetailList";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { formatFigure } from "../../frame/formatFigure";
import type { AccountingEntry } from "../../records/entry";
import type { EntryBalance } from "../model/entryDraft";
import { entrySourceLabel, entrySourcePath } from "../model/entrySource";

const figuresOf = ({ totalDebit, totalCredit, difference }: EntryBalance) =>
  [
    ["Total débit", formatFigure(totalDebit)],
    ["Total crédit", formatFigure(totalCredit)],
    ["Différence", formatFigure(difference)],
  ] as const;

const toneOf = ({ balanced, totalDebit, totalCredit }: EntryBalance) => {
  if (balanced) return "good";
  return totalDebit || totalCredit ? "warning" : "neutral";
};

const stateOf = (balance: EntryBalance) =>
  [
    "État",
    <StatusBadge key="state" tone={toneOf(balance)}>
      {balance.balanced ? "Équilibrée" : "Non équilibrée"}
    </StatusBadge>,
  ] as const;

/** The balance, under the lines that make it. */
export const EntryTotals = ({ balance }: { balance: EntryBalance }) => (
  <section aria-label="Totaux" className="card tabular-nums">
    <DetailList details={[...figuresOf(balance), stateOf(balance)]} />
    {/* “Équilibrer” changes figures that only the eye finds. */}
    <p role="status" className="sr-only">
      {balance.balanced ? "Écriture équilibrée" : ""}
    </p>
  </section>
);

type EntryControlProps = {
  saved: AccountingEntry | null;
  balance: EntryBalance;
  currency: string;
  isLocked: boolean;
  onOpenOrigin: () => void;
};

export const EntryControl = ({ saved, balance, currency, isLocked, onOpenOrigin }: EntryControlProps) => {
  const [wantsAttachment, setWantsAttachment] = useState(false);
  const origin = saved ? [["Source", <EntryOrigin key="origin" entry={saved} onOpen={onOpenOrigin} />] as const] : [];

  return (
    <>
      <OperationPanel title="Contrôle" description="Le total du débit doit être égal à celui du crédit.">
        <DetailList details={[...figuresOf(balance), ["Devise", currency], stateOf(balance), ...origin]} />
      </OperationPanel>
      <div className="flex flex-wrap items-center gap-3">
        <BoutonIcon icon={Paperclip} disabled={isLocked} onClick={() => setWantsAttachment(true)}>
          Joindre une pièce
        </BoutonIcon>
        <p role="status" className="text-sm text-warning">
          {wantsAttachment && "Aucun fichier ne peut être joint à l’écriture : conservez vos pièces à part."}
        </p>
      </div>
    </>
  );
};

const EntryOrigin = ({ entry, onOpen }: { entry: AccountingEntry; onOpen: () => void }) => {
  const path = entrySourcePath(entry);
  return (
    <>
      {entrySourceLabel(entry)}
      {path && (
        <WorkspaceLink href={path} onClick={onOpen} className="block text-accent underline">
          Ouvrir l’opération d’origine
        </WorkspaceLink>
      )}
    </>
  );
};
