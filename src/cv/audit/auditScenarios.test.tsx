import { laidOutPages } from "@tests/helpers/files/plainDocument";
import { layoutFaults } from "@tests/helpers/layoutFaults";
import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { createTasmioDocumentDefinition } from "@/documents/model/createTasmioDocumentDefinition";
import { cvModelIds } from "@/documents/model/cvModelCatalog";
import { DocumentPreview } from "@/documents/preview/DocumentPreview";
import { optionalCvSections } from "@/documents/records/sectionKeys";
import { auditScenarios } from "./auditScenarios";
import { buildAuditCv } from "./buildAuditCv";

/** After a change to the paginator or to a model, run all 520 cases: `NEXT_PUBLIC_FULL_AUDIT=1 npx vitest run <this file>`. */
const runsEveryCase = Boolean(import.meta.env.NEXT_PUBLIC_FULL_AUDIT);

/** By default each scenario meets two models, one with the optional sections, and each model three scenarios or more. */
const cases = auditScenarios.flatMap(({ id: scenario }, row) =>
  [[], optionalCvSections].flatMap((sections, half) =>
    cvModelIds
      .filter((_, column) => runsEveryCase || column === (row + 7 * half) % cvModelIds.length)
      .map((model) => ({ model, scenario, sections })),
  ),
);

const fewestPages: Record<string, number> = { multi: 2, fragmentable: 3, continuation: 2 };

test.each(cases)(
  "$model lays out $scenario with $sections.length optional sections",
  async ({ model, scenario, sections }) => {
    const definition = createTasmioDocumentDefinition(buildAuditCv(model, scenario, 0, sections));
    const { container } = await render(<DocumentPreview definition={definition} />);
    const pages = await laidOutPages(container);

    expect(container.querySelector("[data-document-layout-error]")).toBeNull();
    expect(layoutFaults(pages, definition)).toEqual([]);
    expect(pages.length).toBeGreaterThanOrEqual(fewestPages[scenario] ?? 1);
  },
);
