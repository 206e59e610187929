import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import MarketingAudiencesPage from "./MarketingAudiencesPage";

test("a static audience waits for a load that succeeded, then takes every contact", async () => {
  let contacts = () => refusal(400, "invalidPayload");
  const requests = stubPlatform(({ url }) => (url.includes("/contacts") ? contacts() : success([])));
  await renderInEspace(<MarketingAudiencesPage />);
  const create = page.getByRole("button", { name: "Créer" });
  await expect.element(page.getByText("Refusé.")).toBeVisible();
  await expect.element(create).toBeDisabled();

  contacts = () => success([{ contactId: 7 }, { contactId: 3 }]);
  await page.getByRole("button", { name: "Actualiser" }).click();
  await page.getByRole("textbox", { name: "Nom" }).fill("Tous");
  await create.click();
  await expect.element(page.getByText("Audience créée.")).toBeVisible();
  expect(await requests.find(({ method }) => method === "POST")?.json()).toEqual({
    name: "Tous",
    description: null,
    audienceType: "static",
    contactIds: [7, 3],
    filters: {},
  });
});
