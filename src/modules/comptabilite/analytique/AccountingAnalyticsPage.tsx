/*
 * Shows the analytic axes as cards, each with its values, and lets users with the right permission
 * add to them. The page loads two flat lists, axes and values, and joins them by dimensionId while
 * rendering. Each card receives only its own values. The page and each card hold their own open or
 * closed state for a modal; the modals do the writing.
 */
import { Plus, Split } from "lucide-react";
import { useState } from "react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { useAnalyticDimensions, useAnalyticValues } from "../accountingQueries";
import { AccountingWorkspace } from "../frame/AccountingWorkspace";
import type { AnalyticDimension, AnalyticValue } from "../records/analytics";
import { AnalyticDimensionModal } from "./AnalyticDimensionModal";
import { AnalyticValueModal } from "./AnalyticValueModal";

const AccountingAnalyticsPage = () => {
  // Both queries start here, on the same render. The nested views below only decide the order of
  // display, so the values don't wait for the axes to arrive.
  const dimensions = useAnalyticDimensions();
  const values = useAnalyticValues();

  const [isAdding, setAdding] = useState(false);
  const may = useMay();
  // Without the right this is false, which React renders as nothing. The empty state asks for the
  // same right, so its invitation to create an axis agrees with the button.
  const newButton = may("comptabilite.settings.manage") && (
    <Button look="main" icon={Plus} onClick={() => setAdding(true)}>
      Nouvel axe
    </Button>
  );
  // The values' view sits inside that of the axes because a card needs both lists. Only the outer
  // one has an empty state: an axis without values is normal, and its card says so itself.
  return (
    <AccountingWorkspace
      title="Analytique"
      description="Les axes sur lesquels vous ventilez vos charges et vos produits pendant la saisie."
      actions={newButton}
    >
      <QueryView
        query={dimensions}
        loading="Chargement des axes analytiques"
        empty={
          <EmptyState
            icon={Split}
            isAllowed={may("comptabilite.settings.manage")}
            titre="Aucun axe analytique"
            text="Créez un axe pour répartir vos montants par boutique, par projet ou par activité."
          />
        }
      >
        {(axes) => (
          <QueryView query={values} loading="Chargement des valeurs analytiques">
            {(allValues) => (
              <div className="grid grid-cols-[repeat(auto-fill,minmax(min(100%,26rem),1fr))] items-start gap-4">
                {axes.map((dimension) => (
                  <DimensionCard
                    key={dimension.dimensionId}
                    dimension={dimension}
                    values={allValues.filter(({ dimensionId }) => dimensionId === dimension.dimensionId)}
                  />
                ))}
              </div>
            )}
          </QueryView>
        )}
      </QueryView>
      {isAdding && <AnalyticDimensionModal onClose={() => setAdding(false)} />}
    </AccountingWorkspace>
  );
};

/**
 * An inactive axis gets that word alone, since its other rules don't matter then. Otherwise both
 * flags are spelled out: not required with several values allowed gives "Facultatif · plusieurs
 * valeurs par ligne".
 */
const describeRules = ({ active, required, allowMultipleValues }: AnalyticDimension) => {
  if (!active) return "Inactif";
  return `${required ? "Obligatoire" : "Facultatif"} · ${allowMultipleValues ? "plusieurs valeurs" : "une valeur"} par ligne`;
};

/**
 * Expects `values` to be filtered for this axis already and doesn't check it. Inactive values stay
 * in the list, marked as such in the text. When the list is empty, the message depends on
 * `required`, because a required axis without values blocks the entry of charges and products.
 */
const DimensionCard = ({ dimension, values }: { dimension: AnalyticDimension; values: AnalyticValue[] }) => {
  // Kept in each card, so that the modal opens for the axis whose button was pressed.
  const [isAdding, setAdding] = useState(false);
  const may = useMay();
  // Adding a value takes "comptabilite.create", while adding an axis takes
  // "comptabilite.settings.manage": a user may well have one without the other. The aria-label
  // names the axis because the visible text is the same on every card.
  const addButton = may("comptabilite.create") && (
    <Button icon={Plus} aria-label={`Ajouter une valeur à l’axe ${dimension.name}`} onClick={() => setAdding(true)}>
      Ajouter une valeur
    </Button>
  );
  return (
    <SectionHeader mode="card" titre={dimension.name} infos={describeRules(dimension)} action={addButton}>
      {values.length === 0 ? (
        <p className="text-muted">
          {dimension.required
            ? "Ajoutez une valeur : sans elle, aucune charge ni aucun produit ne peut être saisi."
            : "Ajoutez une valeur pour ventiler des montants sur cet axe."}
        </p>
      ) : (
        <ul className="divide-y divide-line border-line border-t">
          {values.map(({ analyticValueId, code, name, active }) => (
            <li
              key={analyticValueId}
              className="wrap-anywhere flex items-baseline justify-between gap-3 py-2 last:pb-0"
            >
              <span>{active ? name : `${name} (inactive)`}</span>
              <span className="text-muted text-sm">{code}</span>
            </li>
          ))}
        </ul>
      )}
      {isAdding && <AnalyticValueModal dimension={dimension} onClose={() => setAdding(false)} />}
    </SectionHeader>
  );
};

export default AccountingAnalyticsPage;
