/*
 * Loads the comparison of the plans and draws it as one table, with a column for each plan and a
 * body for each theme. The list of plans is filtered once, then goes to the header, the section
 * titles and the rows alike, which keeps the columns in line. Each row gets a function that makes
 * its cell for a given plan. When the availability of a module changes, an event on the window has
 * the comparison loaded again.
 */
import { useQueryClient } from "@tanstack/react-query";
import { Check, X } from "lucide-react";
import { type PropsWithChildren, type ReactNode, useEffect } from "react";
import { planCodes } from "@/core/records/espace";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import type { OfferComparisonData } from "../records/offerComparison";
import { subscriptionsApi } from "../subscriptionsApi";

/**
 * Taken from the type of the parsed data, so a change there reaches the cells without a second
 * definition.
 */
type Plan = OfferComparisonData["plans"][number];
type Module = OfferComparisonData["modules"][number];

/**
 * The query and its reset must use the same key, or the event would reset nothing.
 */
const queryKey = ["billing", "comparison"];

/** What each plan gives, as the platform has it configured. */
export const OfferComparison = () => {
  const queryClient = useQueryClient();
  const { data, error } = useLiveQuery(queryKey, subscriptionsApi.comparison);
  // The same `reload` is added and removed; with another function the listener would outlive the
  // component.
  useEffect(() => {
    // A reset, not an invalidation: the query goes back to its first state before it loads again,
    // so the outdated comparison isn't kept during the wait.
    const reload = () => queryClient.resetQueries({ queryKey });
    window.addEventListener("module:availabilityChanged", reload);
    return () => window.removeEventListener("module:availabilityChanged", reload);
  }, [queryClient]);

  // Comes before the data, so an error takes the place of the table even if an earlier answer is
  // still at hand.
  if (error) return <InlineAlert error={error} fallback="Le comparatif des offres est momentanément indisponible." />;
  // While loading, the section takes no room at all, its heading included.
  if (!data) return null;
  return (
    <section className="mt-6 flex flex-col gap-4">
      <header>
        <p className="font-semibold text-accent text-sm">Comparer les offres</p>
        <h2 className="font-semibold text-xl">Ce qui change réellement selon le plan</h2>
        <p className="text-muted">
          Le comparatif reprend les quotas, modules, intégrations et capacités effectivement configurés dans Brevantil.
        </p>
      </header>
      <div className="overflow-hidden rounded-card border border-line bg-surface">
        <ComparisonTable {...data} />
      </div>
    </section>
  );
};

const ComparisonTable = ({ plans: offers, modules, integrations, capacites }: OfferComparisonData) => {
  // A plan whose code isn't in `planCodes` gets no column. The others keep the order in which they
  // came, which is the order of the columns.
  const plans = offers.filter(({ codeAbonnement }) => planCodes.some((code) => code === codeAbonnement));
  return (
    <table className="w-full table-fixed">
      <thead>
        <tr>
          <th scope="col" className="p-3 text-left align-top font-semibold sm:px-4">
            Fonctionnalité
          </th>
          {plans.map(({ abonnementId, titreAbonnement, prixAbonnement }) => (
            <th key={abonnementId} scope="col" className="w-22 px-1 py-3 align-top font-semibold sm:w-1/4">
              {titreAbonnement}
              <span className="block font-normal text-muted text-sm">
                {formatAccountingAmount(prixAbonnement, "USD")} / utilisateur / mois
              </span>
            </th>
          ))}
        </tr>
      </thead>
      <Section title="Quotas de l’espace" plans={plans}>
        <Row label="Espaces créables" plans={plans} cell={() => "Illimités"} />
        <Row
          label="Journal d’audit"
          description="Disponible selon les permissions de l’espace."
          plans={plans}
          cell={() => <Tick label="Inclus" />}
        />
      </Section>
      <Section title="Modules Brevantil" plans={plans}>
        {modules.map((module) => (
          <Row
            key={module.codeModule}
            label={module.nomModule}
            description={module.descriptionModule}
            plans={plans}
            cell={(plan) => moduleCell(module, plan)}
          >
            <ModuleFunctions functions={module.fonctionnalites} />
          </Row>
        ))}
      </Section>
      <Section title="Automatisations entre modules" plans={plans}>
        {integrations.map(({ codeIntegration, nomIntegration, descriptionIntegration }) => (
          <Row
            key={codeIntegration}
            label={nomIntegration}
            description={descriptionIntegration}
            plans={plans}
            cell={() => "Selon les applications actives"}
          />
        ))}
      </Section>
      {capacites.length > 0 && (
        <Section title="Capacités avancées" plans={plans}>
          {capacites.map(({ codeCapability, nomCapability, descriptionCapability, plansAutorises }) => (
            <Row
              key={codeCapability}
              label={nomCapability}
              description={descriptionCapability}
              plans={plans}
              cell={({ codeAbonnement }) => (plansAutorises.includes(codeAbonnement) ? <Tick label="Inclus" /> : cross)}
            />
          ))}
        </Section>
      )}
    </table>
  );
};

/**
 * Each section is a `tbody` of its own, since a header with `scope="rowgroup"` speaks for the rows
 * of its group. It spans the column of labels as well as the plans: with three plans, `colSpan` is
 * 4.
 */
const Section = ({ title, plans, children }: PropsWithChildren<{ title: string; plans: Plan[] }>) => (
  <tbody>
    <tr className="border-line border-t bg-accent-soft">
      <th scope="rowgroup" colSpan={plans.length + 1} className="px-3 py-2 text-left font-semibold text-accent sm:px-4">
        {title}
      </th>
    </tr>
    {children}
  </tbody>
);

type RowProps = PropsWithChildren<{
  label: string;
  description?: string;
  plans: Plan[];
  /**
   * Called once for each plan, in the order of the header. A row that is the same everywhere
   * ignores the argument.
   */
  cell: (plan: Plan) => ReactNode;
}>;

/**
 * The children go inside the row's header cell, under the description, so the list of functions of
 * a module opens there without adding a row or a column.
 */
const Row = ({ label, description, plans, cell, children }: RowProps) => (
  <tr className="border-line border-t align-top">
    <th scope="row" className="wrap-break-word py-3 pl-3 text-left font-normal sm:pl-4">
      <span className="font-semibold">{label}</span>
      {description && <p className="text-muted text-sm">{description}</p>}
      {children}
    </th>
    {plans.map((plan) => (
      <td key={plan.abonnementId} className="px-1 py-3 text-center text-muted text-sm">
        {cell(plan)}
      </td>
    ))}
  </tr>
);

/**
 * `details` keeps for itself whether it is open, so no state is needed here. The title is the key,
 * so it must be unique within a module.
 */
const ModuleFunctions = ({ functions }: { functions: Module["fonctionnalites"] }) => (
  <details className="text-sm">
    <summary className="pt-1 text-accent pointer-coarse:py-2">Voir les fonctions auditées</summary>
    <ul className="mt-1 flex flex-col gap-1 text-muted">
      {functions.map(({ titre, description }) => (
        <li key={titre}>
          <strong className="font-semibold text-ink">{titre}</strong> — {description}
        </li>
      ))}
    </ul>
  </details>
);

/**
 * Maintenance comes first and hides what the plan offers. Then a null limit means no limit and
 * gives a tick, while a number is written out: 1 gives "Au choix parmi 1 application". The test is
 * against null, so 0 would count as a limit too.
 */
const moduleCell = ({ maintenance }: Module, { applicationsLimite }: Plan) => {
  if (maintenance) return "En maintenance";
  return applicationsLimite === null ? <Tick label="Disponible" /> : `Au choix parmi ${applicationsLimite} application`;
};

/**
 * The icon is all the cell holds, so its label is what a screen reader reads in its place.
 */
const Tick = ({ label }: { label: string }) => (
  <Check role="img" aria-label={label} size={20} className="mx-auto text-success" />
);

/**
 * An element, not a component: it takes no props, and React lets the same element stand in many
 * cells.
 */
const cross = <X role="img" aria-label="Non inclus" size={20} strokeWidth={1.75} className="mx-auto" />;
