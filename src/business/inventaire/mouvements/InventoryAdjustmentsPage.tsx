import { Diff } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { formatStockQuantity } from "../formatQuantity";
import { inventaireApi } from "../inventaireApi";
import { receptionCorrection, type StockMove } from "../records/stock";
import { MoveDate } from "./MoveDate";
import { MoveStatusBadge } from "./MoveStatusBadge";

const columns: FtTableColumn<StockMove>[] = [
  { key: "product", header: "Produit", render: ({ productName }) => productName },
  { key: "warehouse", header: "Dépôt", label: "", render: ({ toWarehouseName }) => toWarehouseName },
  {
    key: "quantity",
    header: "Quantité ajustée",
    label: "",
    isNumber: true,
    render: ({ quantity }) => formatStockQuantity(quantity),
  },
  { key: "status", header: "Statut", render: (move) => <MoveStatusBadge move={move} /> },
  { key: "date", header: "Date", label: "", render: (move) => <MoveDate move={move} /> },
];

/** What to record for each fault that people find in the stock: no page records an adjustment. */
const corrections = {
  "Une réception est fausse": receptionCorrection,
  "Une réception est au nom d’un autre produit":
    "Réceptionnez le bon produit, puis annulez la réception fausse. Si des pièces ont été vendues sous le mauvais nom, remettez d’abord ces ventes en brouillon, changez-y le produit et vérifiez son prix.",
  "Vous comptez plus que le stock": "Réceptionnez la différence.",
  "Vous comptez moins que le stock":
    "Choisissez une réception de ce produit, au moins aussi grande que ce qui manque. Enregistrez-la de nouveau dans le même dépôt, sans ce qui manque, puis annulez l’ancienne : s’il manque 2 pièces sur une réception de 10, enregistrez-en 8, puis annulez celle de 10. S’il manque tout ce qui est arrivé, annulez-la seulement. Si elle est d’un autre dépôt, transférez-y d’abord ce qui manque.",
};

const CorrectionAdvice = () => (
  <section className="card">
    <h2 className="mb-3 font-semibold">Corriger une quantité</h2>
    <dl className="max-w-prose">
      {Object.entries(corrections).map(([fault, correction]) => (
        <div key={fault} className="not-last:mb-3">
          <dt className="font-semibold text-sm">{fault}</dt>
          <dd className="text-muted">{correction}</dd>
        </div>
      ))}
    </dl>
  </section>
);

const InventoryAdjustmentsPage = () => {
  const router = useWorkspaceRouter();
  const mayReceive = useMay()("inventaire.create");
  const adjustments = useEspaceQuery(["inventaire", "ajustements"], inventaireApi.adjustments);

  return (
    <PageHeader titre="Ajustements de stock" infos="Retrouvez les corrections apportées aux quantités en stock.">
      <QueryView
        query={adjustments}
        loading="Chargement des ajustements"
        failure="Chargement impossible."
        empty={
          <>
            <EmptyState
              icon={Diff}
              isAllowed={mayReceive}
              titre="Aucun ajustement"
              text="Un écart de stock se corrige par une réception."
              action={
                <>
                  {mayReceive && (
                    <WorkspaceLink href="/espace/inventaire/receptions" className="btn-principal">
                      Réceptionner
                    </WorkspaceLink>
                  )}
                  <WorkspaceLink href="/espace/inventaire/mouvements" className="btn-blanc">
                    Voir les mouvements
                  </WorkspaceLink>
                </>
              }
            />
            <CorrectionAdvice />
          </>
        }
      >
        {(rows) => (
          <div className="flex flex-col gap-6">
            <FtTable
              rows={rows}
              columns={columns}
              getRowKey={({ inventoryMoveId }) => inventoryMoveId}
              onRowClick={({ inventoryMoveId }) => router.push(`/espace/inventaire/ajustements/${inventoryMoveId}`)}
            />
            <CorrectionAdvice />
          </div>
        )}
      </QueryView>
    </PageHeader>
  );
};

export default InventoryAdjustmentsPage;
