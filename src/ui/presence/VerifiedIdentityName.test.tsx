/*
 * Measures in a browser that the verified badge stays beside the end of the name at each width
 * from 60 to 319 pixels.
 */
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { VerifiedIdentityName } from "./VerifiedIdentityName";

// The first name can wrap at its space; the second has to be broken inside the word.
test.each(["Nirina Rakotomalala", "Rakotomalalanirinaharisoamampionona"])(
  "the badge stays on the last line of “%s”, however wide that is",
  async (name) => {
    const { container } = await render(<VerifiedIdentityName name={name} verified identityType="utilisateur" />);
    const badge = page.getByRole("img", { name: "Utilisateur vérifié" }).element();
    const end = document.createRange();
    // Selects the text alone, so that its rectangles are the lines of the name without the badge.
    end.selectNodeContents(page.getByText(name).element().firstChild ?? container);
    for (let width = 60; width < 320; width++) {
      container.style.width = `${width}px`;
      const lastLine = [...end.getClientRects()].at(-1);
      const { left, right, top } = badge.getBoundingClientRect();
      expect(top).toBeLessThan(lastLine?.bottom ?? 0);
      // The 4 pixels are the badge's left margin; the comparison allows half a pixel for rounding.
      expect(left).toBeCloseTo((lastLine?.right ?? 0) + 4, 0);
      expect(right).toBeLessThanOrEqual(container.getBoundingClientRect().right);
    }
  },
);
