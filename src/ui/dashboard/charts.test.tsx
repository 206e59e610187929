import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { OperationalAreaChart } from "./OperationalAreaChart";
import { OperationalBarChart } from "./OperationalBarChart";

const articles = (value: number) => `${value} articles`;
const stock = (...values: number[]) => values.map((value, index) => ({ label: `Dépôt ${index + 1}`, value }));

test("A chart is drawn for the eyes and told as a table to screen readers", async () => {
  const { container } = await render(
    <OperationalBarChart horizontal name="Stock" points={stock(4, 2, 5, 1, 1, 1, 1, 1, 1, 7)} formatter={articles} />,
  );
  await expect.element(page.getByRole("row", { name: "Dépôt 3" })).toHaveTextContent("5 articles");
  const bars = () => container.querySelectorAll(".recharts-bar-rectangle").length;
  await expect.poll(bars).toBe(10);
  expect(container.firstElementChild?.clientHeight).toBe(520);
});

test.each([
  ["zeros only", <OperationalBarChart key="bar" name="Stock" points={stock(0, 0, 0)} formatter={articles} />],
  [
    "no category",
    <OperationalAreaChart key="area" categories={[]} series={[{ name: "Stock", data: [1] }]} formatter={articles} />,
  ],
])("with %s there is nothing to draw", async (_, chart) => {
  await render(chart);
  await expect.element(page.getByText("Aucune donnée disponible")).toBeVisible();
});
