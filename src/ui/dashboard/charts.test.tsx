/*
 * Renders the bar and area charts in a browser, so that hover, focus and height come from real
 * layout. The first test drives one chart with the pointer and then the keyboard, and each step
 * starts from the point that the previous one left active. The second expects a sentence in place
 * of a drawing when there is nothing to show.
 */
import { expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { OperationalAreaChart } from "./OperationalAreaChart";
import { OperationalBarChart } from "./OperationalBarChart";

const articles = (value: number) => `${value} articles`;
const stock = (...values: number[]) => values.map((value, index) => ({ label: `Dépôt ${index + 1}`, value }));

test("A chart shows its figures to the pointer and the arrow keys, and as a table to screen readers", async () => {
  const { container } = await render(
    <OperationalBarChart horizontal name="Stock" points={stock(4, 2, 5, 1, 1, 1, 1, 1, 1, 7)} formatter={articles} />,
  );
  await expect.element(page.getByRole("row", { name: "Dépôt 3" })).toHaveTextContent("5 articles");
  expect(container.firstElementChild?.clientHeight).toBe(520);

  const chart = page.getByRole("slider", { name: "Stock" });
  await userEvent.hover(chart, { position: { x: 5, y: 5 } });
  await expect.element(chart).toHaveTextContent("Dépôt 1Stock : 4 articles");
  // Focus keeps the point chosen by the pointer, the first, so one press to the right reaches the
  // second.
  await userEvent.keyboard("{Tab}{ArrowRight}");
  await expect.element(chart).toHaveTextContent("Dépôt 2Stock : 2 articles");
  // The first press returns to the first point; the second is held there, as the index never goes
  // below 0.
  await userEvent.keyboard("{ArrowLeft}{ArrowLeft}");
  await expect.element(chart).toHaveAttribute("aria-valuetext", "Dépôt 1, Stock : 4 articles");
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
