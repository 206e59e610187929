/*
 * Runs the photo dialog in a real browser against queued server answers, from two failed
 * background removals to a successful one, then through a reset. The type of the blob given to
 * onConfirm shows which picture was exported.
 */
import { stubPlatform } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { ModalEditionPhoto } from "./ModalEditionPhoto";

const press = (name: string) => page.getByRole("button", { name }).click();

test("only a picture that the server has cut out leaves as a PNG, until it is reset", async () => {
  const canvas = new OffscreenCanvas(10, 10);
  canvas.getContext("2d")?.fillRect(0, 0, 5, 5);
  // convertToBlob encodes as PNG when no type is given. A Response built from a blob takes over
  // its type, so the JPEG answer is a success by status and fails on its type alone.
  const [png, jpeg] = [await canvas.convertToBlob(), await canvas.convertToBlob({ type: "image/jpeg" })];
  // Used up in order, one for each click on the removal button; a further request would get a
  // network error.
  const answers = [new Response(null, { status: 413 }), new Response(jpeg), new Response(png)];
  stubPlatform(() => answers.shift() ?? Response.error());
  const onConfirm = vi.fn<(image: Blob) => void>();
  await renderInEspace(
    <ModalEditionPhoto file={jpeg} onCancel={vi.fn()} onConfirm={onConfirm} enableBackgroundRemoval />,
  );
  // Undefined until onConfirm has been called, hence the polling below.
  const confirmedType = () => onConfirm.mock.lastCall?.[0].type;

  for (const message of [
    "La suppression du fond a échoué (413).",
    "Le serveur n’a pas retourné une image PNG valide.",
  ]) {
    await press("Supprimer le fond");
    await expect.element(page.getByRole("alert")).toHaveTextContent(message);
  }
  await press("Supprimer le fond");
  await expect.element(page.getByText("Fond supprimé automatiquement")).toBeVisible();
  await press("Valider l’image");
  await expect.poll(confirmedType).toBe("image/png");

  await press("Réinitialiser");
  // The rejection comes from the caller, not from the export, so its own message has to reach the
  // screen.
  onConfirm.mockRejectedValueOnce(new Error("Envoi refusé."));
  await press("Valider l’image");
  await expect.poll(confirmedType).toBe("image/jpeg");
  await expect.element(page.getByText("Envoi refusé.")).toBeVisible();
});
