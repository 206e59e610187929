/*
 * Runs the feedback section in a browser against a stubbed server that holds one review. The test
 * publishes a review, changes it from elsewhere, then does so again while the field holds unsaved
 * text. The field has to follow the first change and resist the second.
 */
import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { CatalogueFeedbackSection } from "./CatalogueFeedbackSection";

test("a saved review follows what the person writes on another device, unlike one that is being typed", async () => {
  // The server's whole state: writing sets it, and reading derives both the own review and the
  // list from it.
  let body = "";
  stubPlatform(async (request) => {
    if (request.method === "PUT") {
      body = (await request.json()).body;
      return success({ status: "approved" });
    }
    const own = body ? { body, status: "approved" } : null;
    const items = [{ id: 1, own: true, createdAt: "2026-03-05T08:00:00Z", body }];
    return success({ rating: { average: null, count: 0, own: null }, reviews: { own, items, nextCursor: null } });
  });
  const { receive } = await renderInEspace(
    <CatalogueFeedbackSection reference={{ entityType: "movie", entityId: 1 }} />,
  );
  const field = page.getByRole("textbox");
  // Changes the stored review without the page's doing, then drops and restores the connection so
  // that the page reads it again.
  const writeElsewhere = (text: string) => {
    body = text;
    receive("disconnect");
    receive("connect");
  };

  // Ends in a space, so the text typed and the body returned by validation may differ. The field
  // must let go of it after saving all the same.
  await field.fill("Un film très lent. ");
  await page.getByRole("button", { name: "Publier mon avis" }).click();
  await expect.element(page.getByText("Votre avis est publié.")).toBeVisible();
  await expect.element(page.getByRole("button", { name: "Mettre à jour mon avis" })).toBeVisible();
  writeElsewhere("Un film très beau.");
  await expect.element(field).toHaveValue("Un film très beau.");

  await field.fill("Un film très beau, et");
  writeElsewhere("Un film à revoir.");
  // Waiting for the list proves that the reload has arrived; otherwise the next check could pass
  // before anything had changed.
  await expect.element(page.getByRole("listitem").getByText("Un film à revoir.")).toBeVisible();
  await expect.element(field).toHaveValue("Un film très beau, et");
});
