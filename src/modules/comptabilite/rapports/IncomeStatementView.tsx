import { SectionHeader } from "@/ui/page/SectionHeader";
import { codeAndName } from "../frame/codeAndName";
import { formatFigure } from "../frame/formatFigure";
import type { IncomeStatement, StatementLine } from "../records/report";
import { NoMovement, ResultTotals } from "./reportParts";

export const IncomeStatementView = ({ revenueLines, expenseLines, total }: IncomeStatement) =>
  revenueLines.length + expenseLines.length === 0 ? (
    <NoMovement />
  ) : (
    <>
      <ResultTotals {...total} />
      <div className="grid grid-cols-[repeat(auto-fit,minmax(min(100%,22rem),1fr))] items-start gap-2 sm:gap-4">
        <StatementSection titre="Produits" lines={revenueLines} />
        <StatementSection titre="Charges" lines={expenseLines} />
      </div>
    </>
  );

const StatementSection = ({ titre, lines }: { titre: string; lines: StatementLine[] }) => (
  <SectionHeader mode="card" titre={titre} infos={lines.length === 0 ? "Aucun mouvement à ces dates." : ""}>
    {lines.length > 0 && (
      <dl className="divide-y divide-line border-line border-t">
        {lines.map((line) => (
          <div key={line.accountId} className="flex justify-between gap-3 py-2 last:pb-0">
            <dt className="wrap-anywhere">{codeAndName(line)}</dt>
            <dd className="shrink-0 font-semibold tabular-nums">{formatFigure(line.amount)}</dd>
          </div>
        ))}
      </dl>
    )}
  </SectionHeader>
);
