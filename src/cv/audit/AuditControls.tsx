/*
 * Shows the settings of the pagination audit as a form that keeps no state of its own. The values
 * come in through `settings`, and each choice goes out through a callback; what is shown changes
 * when the parent passes new settings back. Model and scenario go out through `onChoose`, the
 * optional sections through `onSelectSections`, and a press on "Repaginer" through `onRepaginate`,
 * which carries no value.
 */
import { RefreshCw } from "lucide-react";
import { cvModelCatalog } from "@/documents/model/cvModelCatalog";
import { assertCvModelId } from "@/documents/records/cvModelIds";
import {
  allCvSections,
  baseCvSections,
  defaultSectionTitles,
  optionalCvSections,
} from "@/documents/records/sectionKeys";
import { Button } from "@/ui/buttons/Button";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { Select } from "@/ui/inputs/Select";
import { auditScenarios } from "./auditScenarios";
import type { AuditSettings } from "./auditSettings";

type AuditControlsProps = {
  settings: AuditSettings;
  /**
   * Gets just the field that changed, `{ model }` or `{ scenario }`, so the receiver must complete
   * it with the current settings.
   */
  onChoose: (choice: Partial<Pick<AuditSettings, "model" | "scenario">>) => void;
  /**
   * Gets the whole new selection, not the section that was ticked: an empty list for "Aucune".
   */
  onSelectSections: (sections: AuditSettings["sections"]) => void;
  onRepaginate: () => void;
};

/**
 * Built once when the module loads, since neither list of options depends on the props.
 */
const modelOptions = cvModelCatalog.map(({ id, name }) => ({ value: id, label: name }));
const scenarioOptions = auditScenarios.map(({ id, label }) => ({ value: id, label }));
const checkboxGrid = "grid grid-cols-[repeat(auto-fill,minmax(9rem,1fr))] gap-x-3 gap-y-1 text-sm";

/**
 * Ticking a box filters the full optional list again instead of appending to `sections`. The
 * selection thus keeps the order of `optionalCvSections` whatever the order of the clicks: with
 * the first and third chosen, ticking the second gives first, second, third. The mandatory
 * sections are ticked and disabled, but count in the legend.
 */
export const AuditControls = ({
  settings: { model, scenario, sections },
  onChoose,
  onSelectSections,
  onRepaginate,
}: AuditControlsProps) => (
  <section aria-label="Paramètres du diagnostic" className="card flex flex-wrap items-end gap-3">
    <div className="min-w-48 flex-1">
      <Select
        mode="label"
        label="Modèle"
        value={model}
        options={modelOptions}
        onChange={(id) => onChoose({ model: assertCvModelId(id) })}
      />
    </div>
    <div className="min-w-48 flex-1">
      <Select
        mode="label"
        label="Scénario"
        value={scenario}
        options={scenarioOptions}
        onChange={(id) => onChoose({ scenario: id })}
      />
    </div>
    <Button icon={RefreshCw} data-cv-audit-repaginate="true" onClick={onRepaginate}>
      Repaginer
    </Button>

    <fieldset className="min-w-0 basis-full">
      <legend className="py-1 font-semibold">
        Sections du CV — {baseCvSections.length + sections.length}/{allCvSections.length} actives
      </legend>
      <p className="text-muted">Obligatoires ({baseCvSections.length})</p>
      <div className={checkboxGrid}>
        {baseCvSections.map((key) => (
          <Checkbox key={key} label={defaultSectionTitles[key]} value disabled />
        ))}
      </div>
      <div className="flex items-center gap-1">
        <p className="mr-2 text-muted">Facultatives ({optionalCvSections.length})</p>
        <Button look="quiet" onClick={() => onSelectSections(optionalCvSections)}>
          Toutes
        </Button>
        <Button look="quiet" onClick={() => onSelectSections([])}>
          Aucune
        </Button>
      </div>
      <div className={checkboxGrid}>
        {optionalCvSections.map((key) => (
          <Checkbox
            key={key}
            label={defaultSectionTitles[key]}
            value={sections.includes(key)}
            onChange={(isChecked) =>
              onSelectSections(
                optionalCvSections.filter((other) => (other === key ? isChecked : sections.includes(other))),
              )
            }
          />
        ))}
      </div>
    </fieldset>
  </section>
);
