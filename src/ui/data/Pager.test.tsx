import { expect, test } from "vitest";
import { render } from "vitest-browser-react";
import { Pager } from "./Pager";

test.each([
  [1, 99, undefined, []],
  [1, 100, "Actions 1 à 100", ["Suivant"]],
  [2, 40, "Actions 101 à 140", ["Précédent"]],
  [2, 0, "Actions 100 à 100", ["Précédent"]],
])("page %i with %i of 100 rows, and no total", async (page, rowCount, range, ways) => {
  const { container } = await render(
    <Pager rowsName="Actions" page={page} pageSize={100} rowCount={rowCount} onPageChange={() => {}} />,
  );
  expect(container.querySelector("nav > span")?.textContent).toBe(range);
  expect([...container.querySelectorAll("button:enabled")].map(({ textContent }) => textContent.trim())).toEqual(ways);
});
