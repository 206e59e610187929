/*
 * Checks which figures the dashboard widgets refuse, and with which message. The widgets are
 * called as plain functions and nothing is rendered, so an error has to be thrown by the call
 * itself.
 */
import { expect, test } from "vitest";
import { MetricCard } from "./MetricCard";
import { OperationalAreaChart } from "./OperationalAreaChart";
import { OperationalBarChart } from "./OperationalBarChart";
import { OperationalDonutChart } from "./OperationalDonutChart";
import { OperationalMetrics } from "./OperationalMetrics";

const formatter = String;
const points = (...values: number[]) => values.map((value) => ({ label: "Lieu", value }));
const series = (name: string, ...data: number[]) => ({ name, data, color: "" });
/**
 * There are always two categories, so a third value alone makes the data inconsistent.
 */
const card = (type: "bar" | "donut", ...values: number[]) =>
  MetricCard({ label: "Ventes", value: 3, chart: { type, categories: ["Mai", "Juin"], values } });

// Each call is wrapped in a function, so that it throws inside `expect` and not while the table is
// being built.
test.each([
  ["Le tableau de bord doit contenir au moins un indicateur.", () => OperationalMetrics({ metrics: [] })],
  ["Les données du graphique « Ventes » sont incohérentes.", () => card("bar", 1, 2, 3)],
  ["Le graphique « Ventes » contient une valeur invalide.", () => card("donut", 4, -1)],
  [
    "Le graphique Articles contient une valeur invalide.",
    () => OperationalBarChart({ name: "Articles", points: points(0, Number.NaN), formatter }),
  ],
  [
    "La série Sorties ne correspond pas aux catégories du graphique.",
    () =>
      OperationalAreaChart({
        categories: ["Mai", "Juin"],
        series: [series("Entrées", 1, 2), series("Sorties", 1)],
        formatter,
      }),
  ],
  [
    "Le graphique de répartition contient une valeur négative.",
    () => OperationalDonutChart({ points: points(1, 2, -3), formatter }),
  ],
])("a widget refuses figures that don't add up: %s", (message, draw) => expect(draw).toThrow(message));

test("A negative bar is drawn, and a chart without categories has nothing to refuse", () => {
  // The same values are refused in a donut, where a negative share has no meaning.
  expect(() => card("bar", 4, -1)).not.toThrow();
  // One value for no category is a mismatch too, but it is let through here.
  expect(() => OperationalAreaChart({ categories: [], series: [series("Entrées", 1)], formatter })).not.toThrow();
});
