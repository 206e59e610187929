/*
 * Drives the survey page in a browser against a stubbed platform, with nobody signed in. One test
 * carries an answer through a refusal to a second, successful sending; the other shows that a
 * malformed token ends at the unavailable-link card.
 */
import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { Route, Routes } from "react-router";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import SatisfactionSurveyPage from "./SatisfactionSurveyPage";

/**
 * 11 characters padded to 64. The second test drops the first character and appends a dot, so the
 * length is still 64 and the dot is what spoils the token.
 */
const token = "demande_12-".padEnd(64, "a");

const open = (linkToken: string) =>
  renderInEspace(
    <Routes>
      <Route path="/satisfaction/:token" element={<SatisfactionSurveyPage />} />
    </Routes>,
    { url: `/satisfaction/${linkToken}`, utilisateur: null },
  );

test("an answer that the server refused can be sent again as it was", async () => {
  // Each POST takes the next entry: the first sending fails with 500, the second succeeds, and a
  // third would get the 409 below.
  const answers = [refusal(500, "internalError", "Réessayez dans une minute."), success({ submitted: true })];
  const requests = stubPlatform(({ method }) => {
    if (method === "GET") return success({ mailbox: "contact", submitted: false, expiresAt: "2026-12-01" });
    return answers.shift() ?? refusal(409, "conflict");
  });
  await open(token);
  await expect.element(page.getByText("Votre demande Contact a été traitée.")).toBeVisible();
  const send = page.getByRole("button", { name: "Envoyer mon avis" });
  await expect.element(send).toBeDisabled();

  await page.getByText("4", { exact: true }).click();
  await page.getByRole("combobox", { name: "Qu’est-ce qui a le plus influencé votre note ?" }).click();
  await page.getByRole("option", { name: "Clarté" }).click();
  // Spaces alone count as no comment, so the body must carry null.
  await page.getByRole("textbox").fill("  ");
  await send.click();
  await expect.element(page.getByRole("alert")).toHaveTextContent("Réessayez dans une minute.");
  await send.click();
  await expect.element(page.getByRole("heading", { name: "Merci pour votre avis" })).toBeVisible();

  const sent = requests.filter(({ method }) => method === "POST").map((request) => request.json());
  const answer = { score: 4, reason: "clarity", comment: null };
  // Equal bodies prove that the refusal left the score, the reason and the comment in the form.
  expect(await Promise.all(sent)).toEqual([answer, answer]);
});

test("a link that can't be one is told without asking the server", async () => {
  const requests = stubPlatform(() => refusal(409, "conflict"));
  await open(`${token.slice(1)}.`);
  await expect.element(page.getByRole("heading", { name: "Lien indisponible" })).toBeVisible();
  expect(requests).toHaveLength(0);
});
