import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { ToastHost } from "./ToastHost";
import { useToastFeedback } from "./useToastFeedback";

test("a text shows once, and again after it was emptied", async () => {
  const Page = ({ error }: { error: string | null }) => {
    useToastFeedback({ error });
    return <ToastHost />;
  };
  // It stays as long as it takes to read.
  const text = Array(20).fill("Le fichier est trop lourd.").join(" ");
  const toasts = page.getByRole("alert");
  const { rerender } = await render(<Page error={`  ${text} `} />);
  await expect.element(toasts).toHaveTextContent(text);
  await rerender(<Page error={text} />);
  const first = toasts.element();
  await rerender(<Page error={null} />);
  await rerender(<Page error={text} />);
  // The new one takes the place of the first.
  await expect.poll(() => toasts.elements()).not.toContain(first);
  expect(toasts.elements()).toHaveLength(1);

  await toasts.getByRole("button", { name: "Fermer" }).click();
  await expect.poll(() => toasts.elements()).toHaveLength(0);
});
