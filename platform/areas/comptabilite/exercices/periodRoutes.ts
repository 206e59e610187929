import type { Area } from "@platform/core/area";
import { parseInput } from "@/core/records/inputs";
import { fiscalYearInputSchema, periodInputSchema } from "@/modules/comptabilite/records/period";
import { addFiscalYear, addPeriod } from "../books/periods";
import { mayConfigure } from "../scopes";

export const periodRoutes: Area = ({ post }) => {
  post("/api/comptabilite/fiscal-years", mayConfigure, ({ own, body }) =>
    addFiscalYear(own, parseInput(fiscalYearInputSchema, body)),
  );
  post("/api/comptabilite/periods", mayConfigure, ({ own, body }) =>
    addPeriod(own, parseInput(periodInputSchema, body)),
  );
};
