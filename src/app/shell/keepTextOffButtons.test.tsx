import { scanByHand } from "@tests/helpers/scanByHand";
import { afterEach, beforeEach, expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { Input } from "@/ui/inputs/Input";
import { keepTextOffButtons } from "./keepTextOffButtons";

let stop = () => {};
beforeEach(() => {
  stop = keepTextOffButtons();
});
afterEach(() => stop());

test.each([
  ["a scanned code presses no button", "button", "2002610007019", false],
  ["nor does a lot’s, which may hold spaces", "button", "LOT 2027 1", false],
  ["Enter alone does", "button", "", true],
  ["a list takes what quick letters have found", "button role=combobox", "Riz", true],
  ["but not what a code has", "a role=menuitem", "2002610007019", false],
])("%s", (_case, control, code, isPressed) => {
  document.body.innerHTML = `<${control}>`;
  const press = (key: string) =>
    document.body.firstElementChild?.dispatchEvent(
      new KeyboardEvent("keydown", { key, bubbles: true, cancelable: true }),
    );
  const presses = [...code, "Enter"].filter((key) => press(key) && [" ", "Enter"].includes(key));
  expect(presses.length > 0).toBe(isPressed);
});

test("a code that is scanned on a field's own button leaves the next field as it was", async () => {
  await render(
    <form>
      <Input mode="label" label="Code-barres" inputAction={<button type="button">Scanner</button>} />
      <Input mode="label" label="Marque" defaultValue="Soavita" />
    </form>,
  );
  await page.getByLabelText("Code-barres").click();
  await userEvent.keyboard("{Tab}");
  scanByHand("3017620422003");
  await expect.element(page.getByText("Scanner")).toHaveFocus();
  await expect.element(page.getByLabelText("Marque")).toHaveValue("Soavita");
});
