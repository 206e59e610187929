import { expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { InlineAlert } from "./InlineAlert";

test("going back up by keyboard, a field never hides behind a message that sticks to the top", async () => {
  await page.viewport(390, 844);
  await render(
    <form>
      <InlineAlert error={"Le stock disponible ne suffit pas. ".repeat(5)} className="sticky top-2 z-1" />
      {Array.from({ length: 30 }, (_, index) => (
        <div key={index}>
          <input type="date" aria-label={`Jour ${index}`} />
          <textarea aria-label={`Note ${index}`} />
        </div>
      ))}
    </form>,
  );
  const alert = page.getByRole("alert").element();
  scrollTo(0, document.body.scrollHeight);
  page.getByLabelText("Note 18").element().focus();
  while (document.activeElement !== page.getByLabelText("Note 11").element()) {
    await userEvent.keyboard("{Shift>}{Tab}{/Shift}");
    const { top } = document.activeElement?.getBoundingClientRect() ?? {};
    expect(top).toBeGreaterThan(alert.getBoundingClientRect().bottom);
  }
  await page.viewport(1280, 800);
});
