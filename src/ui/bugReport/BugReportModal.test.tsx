import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { useState } from "react";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { BugReportModal } from "./BugReportModal";

const Page = () => {
  const [isOpen, setIsOpen] = useState(true);
  return (
    <>
      <button type="button" onClick={() => setIsOpen(true)}>
        Signaler
      </button>
      <BugReportModal open={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
};

const title = page.getByRole("textbox", { name: "Titre du problème" });
const description = page.getByRole("textbox", { name: "Description" });
const press = (name: string) => page.getByRole("button", { name, exact: true }).click();

test("a report keeps what was typed until it has arrived", async () => {
  const answers = [refusal(503, "internalError", "Le serveur redémarre."), success({})];
  const requests = stubPlatform(() => answers.shift() ?? success({}));
  await renderInEspace(<Page />);

  await title.fill("  ");
  await description.fill(" Rien ne se passe. ");
  await press("Envoyer");
  await expect.element(page.getByText("Le titre et la description sont obligatoires.")).toBeVisible();
  await expect.element(description).toHaveValue(" Rien ne se passe. ");
  expect(requests).toHaveLength(0);

  await title.fill(" Total faux ");
  await press("Envoyer");
  await expect.element(page.getByText("Le serveur redémarre.")).toBeVisible();
  await expect.element(title).toHaveValue(" Total faux ");

  await press("Envoyer");
  await expect.element(page.getByText("Signalement envoyé aux admins.")).toBeVisible();
  expect(await requests[1]?.json()).toMatchObject({
    title: "Total faux",
    description: "Rien ne se passe.",
    severity: "medium",
    reportType: "bug",
    routePath: location.pathname,
  });

  await press("Signaler");
  await expect.element(title).toHaveValue("");
});

test("the dialog stays open while its report is on the way", async () => {
  let answer = (_: Response) => {};
  stubPlatform(
    () =>
      new Promise((resolve) => {
        answer = resolve;
      }),
  );
  await renderInEspace(<Page />);
  await title.fill("Total faux");
  await description.fill("Il manque une ligne.");
  await press("Envoyer");
  await press("Fermer");
  await expect.element(title).toHaveValue("Total faux");
  answer(success({}));
  await expect.element(title).not.toBeInTheDocument();
});
