import { useEffect, useState } from "react";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { followPresses } from "./pageFocus";

const Page = ({ role }: { role?: "dialog" }) => {
  const [isShown, setShown] = useState(true);
  useEffect(followPresses, []);
  return (
    <main>
      <h1>Devis</h1>
      <div role={role}>
        {isShown && (
          <button type="button" onClick={() => setShown(false)}>
            Retirer
          </button>
        )}
      </div>
    </main>
  );
};

test.each([
  ["the title takes the focus", undefined, page.getByRole("heading")],
  ["the dialog around it keeps the focus", "dialog", page.getByRole("dialog")],
] as const)("a press takes its own button away: %s", async (_, role, target) => {
  await render(<Page role={role} />);
  await page.getByRole("button").click();
  await expect.element(target).toHaveFocus();
});
