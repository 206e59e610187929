import { useState } from "react";
import { expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { render } from "vitest-browser-react";
import { DateInput } from "./DateInput";

const showDate = async (stored: string) => {
  const date = { current: stored };
  const Day = () => {
    const [value, setValue] = useState(stored);
    date.current = value;
    return <DateInput label="Jour" value={value} onChange={setValue} />;
  };
  await render(<Day />);
  return { field: page.getByLabelText("Jour"), date };
};

test("a date is emptied key by key, and stays as long as a part of it stands there", async () => {
  const { field, date } = await showDate("2026-12-27");
  await field.click({ position: { x: 20, y: 20 } });
  await userEvent.keyboard("{Backspace}{ArrowRight}{Backspace}");
  expect(date.current).toBe("2026-12-27");
  await expect.element(field).toBeInvalid();
  await userEvent.keyboard("{ArrowRight}{Backspace}");
  await expect.element(field).toBeValid();
  expect(date.current).toBe("");
});

test("a date that was only begun says so once it is left", async () => {
  const { field } = await showDate("");
  await field.click({ position: { x: 20, y: 20 } });
  await userEvent.keyboard("12");
  await userEvent.click(document.body);
  await expect.element(field).toHaveAccessibleDescription("Complétez cette date, ou effacez-la.");
});
