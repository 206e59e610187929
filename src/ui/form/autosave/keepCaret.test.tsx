import { useState } from "react";
import { expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { keepCaret } from "./keepCaret";

test("the field that somebody types in stays where it is on the screen when a colleague's lines arrive above it", async () => {
  let addLines = () => {};
  const Document = () => {
    const [lineCount, setLineCount] = useState(3);
    addLines = () => setLineCount(9);
    return (
      <div style={{ height: 300, overflow: "auto" }}>
        <div style={{ height: 200 }}>Client</div>
        {Array.from({ length: lineCount }, (_, place) => `Ligne ${place}`).map((line) => (
          <div key={line} style={{ height: 40 }}>
            {line}
          </div>
        ))}
        <textarea aria-label="Notes" />
        <div style={{ height: 500 }} />
      </div>
    );
  };
  await render(<Document />);
  const notes = page.getByLabelText("Notes");
  await notes.click();
  await userEvent.keyboard("Livr");
  const { top } = notes.element().getBoundingClientRect();
  keepCaret(addLines);
  await expect.element(page.getByText("Ligne 8")).toBeInTheDocument();
  await userEvent.keyboard("aison");
  await expect.element(notes).toHaveValue("Livraison");
  expect(notes.element().getBoundingClientRect().top).toBeCloseTo(top, 0);
});
