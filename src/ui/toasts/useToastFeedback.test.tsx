import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { ToastHost } from "./ToastHost";
import { useToastFeedback } from "./useToastFeedback";

test("a text shows once, and again after it was emptied", async () => {
  const Page = ({ error }: { error: string | null }) => {
    useToastFeedback({ error });
    return <ToastHost autoClose={false} />;
  };
  const toasts = page.getByRole("alert");
  const { rerender } = await render(<Page error="  Le fichier est trop lourd. " />);
  await expect.element(toasts).toHaveTextContent("Le fichier est trop lourd.");
  await rerender(<Page error="Le fichier est trop lourd." />);
  await rerender(<Page error={null} />);
  await rerender(<Page error="Le fichier est trop lourd." />);
  await expect.poll(() => toasts.elements()).toHaveLength(2);

  await toasts.first().getByRole("button", { name: "Fermer" }).click();
  await expect.poll(() => toasts.elements()).toHaveLength(1);
});
