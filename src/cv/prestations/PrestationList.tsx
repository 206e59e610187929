/*
 * Renders the orders it is given as a table with a status filter, and may offer a link to a new
 * invoice. The caller owns the orders; the only state kept here is the chosen status, and the
 * visible rows are worked out from both at render. Whether onEdit is given decides the action
 * column and the writing hint, and is passed on to the empty state. The invoice link depends on
 * access to its address and on there being an order.
 */
import { ClipboardList } from "lucide-react";
import { useState } from "react";
import { useReturnHere } from "@/core/navigation/useReturnHere";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useAccessControl } from "@/core/workspace/contextAccessControl";
import { Button } from "@/ui/buttons/Button";
import { DueDay } from "@/ui/DueDay";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { Select } from "@/ui/inputs/Select";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { isClosedStatus, type Prestation, prestationStatusWords } from "../records/prestation";

type PrestationListProps = {
  prestations: Prestation[];
  /** Absent without the right to change an order. */
  onEdit?: (prestation: Prestation) => void;
};

/**
 * Serves both for the access check and for the link, so the address that is checked is the one
 * that opens.
 */
const newInvoicePath = "/espace/facturation/nouveau";
const writingHint = "Écrivez le CV ou la lettre dans l’onglet des documents, puis cochez-le dans sa prestation.";
const paymentHint =
  "Pour être payé, créez une facture avec le client, une description et le prix convenu. Elle seule montre ce qui est payé.";
/**
 * The value of "Tous" must stay the same as the initial status and as the one the row filter lets
 * through, or the list would no longer open with all orders on show.
 */
const statusFilters = [{ value: "", label: "Tous" }, ...toOptions(prestationStatusWords)];

const columns: FtTableColumn<Prestation>[] = [
  {
    key: "client",
    header: "Client",
    // The reference is added only when there is one: "Mairie" with "D-12" reads "Mairie (D-12)",
    // and without a reference just "Mairie".
    render: ({ clientNom, referenceClient }) => (
      <span className="wrap-anywhere">{referenceClient ? `${clientNom} (${referenceClient})` : clientNom}</span>
    ),
  },
  {
    key: "titre",
    header: "Prestation",
    label: "",
    fullWidth: true,
    render: ({ titre }) => <span className="wrap-anywhere">{titre}</span>,
  },
  { key: "documents", header: "Documents", isNumber: true, render: ({ documents }) => documents.length },
  {
    key: "prix",
    header: "Prix convenu HT",
    isNumber: true,
    render: ({ prixVente, devise }) => formatAccountingAmount(prixVente, devise),
  },
  {
    key: "echeance",
    header: "Échéance",
    // DueDay is also told whether the order is closed, because the day alone can't say that the
    // work is done. An order without a due day shows a dash.
    render: ({ echeance, statut }) => (echeance ? <DueDay day={echeance} isDone={isClosedStatus(statut)} /> : "—"),
  },
  {
    key: "statut",
    header: "Statut",
    label: "",
    render: ({ statut }) => <StatusWord words={prestationStatusWords} value={statut} />,
  },
];

export const PrestationList = ({ prestations, onEdit }: PrestationListProps) => {
  // The access hook stands left of && so that it runs at every render; behind the length test it
  // would be skipped for an empty list, which breaks the rules of hooks. The test counts all
  // orders, not the filtered rows, so a filter without a match doesn't remove the link.
  const mayInvoice = useAccessControl().canAccessHref(newInvoicePath) && prestations.length > 0;
  const returnHere = useReturnHere();
  const [status, setStatus] = useState("");
  // Filtered at render rather than stored: an order that comes back with another status leaves or
  // joins the rows without further work.
  const rows = prestations.filter(({ statut }) => status === "" || statut === status);

  // Built inside the component because its button calls onEdit; the other columns depend on the
  // row alone and are shared.
  const actionColumn: FtTableColumn<Prestation> = {
    key: "action",
    header: "Action",
    // A closed order gets a word in place of the button, so it can't be opened for editing from
    // here. The column is added only when onEdit exists; the optional call merely satisfies the
    // type.
    render: (prestation) =>
      isClosedStatus(prestation.statut) ? (
        <span className="@min-[7em]:px-3 text-muted text-sm">Clôturée</span>
      ) : (
        <Button look="quiet" onClick={() => onEdit?.(prestation)}>
          Modifier
        </Button>
      ),
  };

  // Hints that don't apply are false or undefined and are dropped before joining. With the right
  // to invoice but not to edit, only the payment hint remains. isSearch tells the empty state
  // whether a filter is set, since no match is not the same as no orders.
  return (
    <section className="flex flex-col gap-3">
      <SectionHeader
        titre="Suivi des prestations"
        infos={[onEdit && writingHint, mayInvoice && paymentHint].filter(Boolean).join(" ")}
      >
        <div className="flex items-end justify-between gap-3">
          <div className="w-44">
            <Select mode="label" label="Statut" status="" value={status} options={statusFilters} onChange={setStatus} />
          </div>
          {mayInvoice && (
            <WorkspaceLink href={`${newInvoicePath}?${returnHere}`} className="btn-blanc">
              Nouvelle facture
            </WorkspaceLink>
          )}
        </div>
        {rows.length > 0 ? (
          <FtTable rows={rows} columns={onEdit ? [...columns, actionColumn] : columns} getRowKey={({ id }) => id} />
        ) : (
          <EmptyState
            isSearch={status !== ""}
            icon={ClipboardList}
            titre="Aucune prestation"
            isAllowed={Boolean(onEdit)}
            text="Créez une prestation pour suivre le dossier d’un client."
          />
        )}
      </SectionHeader>
    </section>
  );
};
