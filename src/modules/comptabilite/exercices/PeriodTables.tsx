import type { UseQueryResult } from "@tanstack/react-query";
import { CalendarDays, CalendarRange } from "lucide-react";
import { QueryView } from "@/ui/data/QueryView";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { formatDate } from "@/ui/format";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { statusColumn } from "../frame/statusColumn";
import { type AccountingFiscalYear, type AccountingPeriod, periodStatusWords } from "../records/period";

type PeriodTablesProps = {
  years: UseQueryResult<AccountingFiscalYear[]>;
  periods: UseQueryResult<AccountingPeriod[]>;
};

const datesAndStatus: FtTableColumn<AccountingFiscalYear>[] = [
  {
    key: "dates",
    header: "Dates",
    label: "",
    render: ({ startDate, endDate }) => `${formatDate(startDate)} — ${formatDate(endDate)}`,
  },
  statusColumn(periodStatusWords),
];

export const PeriodTables = ({ years, periods }: PeriodTablesProps) => {
  // The periods can arrive before the years.
  const yearNameOf = (period: AccountingPeriod) =>
    years.data?.find(({ fiscalYearId }) => fiscalYearId === period.fiscalYearId)?.name ?? "—";

  return (
    <>
      <section className="flex flex-col gap-3">
        <SectionHeader
          titre="Exercices"
          infos="Avant d’y saisir une écriture, créez l’exercice, s’il ne s’est pas ouvert de lui-même. Ses mois s’ouvrent seuls."
        />
        <QueryView
          query={years}
          loading="Chargement des exercices"
          empty={
            <EmptyState icon={CalendarRange} titre="Aucun exercice" text="Vos écritures ont besoin d’un exercice." />
          }
        >
          {(rows) => (
            <FtTable
              rows={rows}
              columns={[{ key: "name", header: "Exercice", render: ({ name }) => name }, ...datesAndStatus]}
              getRowKey={({ fiscalYearId }) => fiscalYearId}
            />
          )}
        </QueryView>
      </section>
      <section className="mt-2 flex flex-col gap-3">
        <SectionHeader titre="Périodes" infos="" />
        <QueryView
          query={periods}
          loading="Chargement des périodes"
          empty={
            <EmptyState
              icon={CalendarDays}
              titre="Aucune période"
              text="Chaque écriture est enregistrée dans une période ouverte."
            />
          }
        >
          {(rows) => (
            <FtTable<AccountingPeriod>
              rows={rows}
              columns={[
                { key: "name", header: "Période", render: ({ name }) => name },
                { key: "year", header: "Exercice", label: "", render: yearNameOf },
                ...datesAndStatus,
              ]}
              getRowKey={({ periodId }) => periodId}
            />
          )}
        </QueryView>
      </section>
    </>
  );
};
