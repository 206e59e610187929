import { demoSurveyToken } from "@platform/areas/messaging/serviceClient/serviceClient.demo";
import type { Page, Request } from "playwright";
import { afterAll, beforeAll, expect, test } from "vitest";
import { applicationUrl, startApplication } from "./helpers/application";
import { openEspace, signIn } from "./helpers/people";

let application: Awaited<ReturnType<typeof startApplication>>;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.close());

const openAs = async (login: string) => {
  const page = await application.openBrowser();
  await signIn(page, login);
  return page;
};
const write = async (page: Page, text: string) => {
  const field = page.getByRole("textbox", { name: "Message" });
  await field.fill(text);
  // Not the page's keyboard: a panel that is just closing may hold the focus for a moment.
  await field.press("Enter");
};
const messages = (page: Page, text: string) => page.getByRole("log").getByText(text, { exact: true });

test("a message shows at once wherever the other person looks, and reading it clears every mark", async () => {
  const [hanta, tiana] = await Promise.all([openAs("hanta"), openAs("tiana")]);
  await hanta.goto(`${applicationUrl}/comptes/messages/personal/1`);
  // As Tiana left it on another day, in a corner of the page.
  const aside = [{ conversationId: 1, title: "Hanta Rakoto", partenaireUtilisateurId: 1, collapsed: true }];
  await tiana.evaluate((windows) => localStorage.setItem("messages:chatWindows", windows), JSON.stringify(aside));
  await tiana.reload();
  const bubble = tiana.getByRole("button", { name: "Ouvrir la discussion avec Hanta Rakoto" });
  await bubble.waitFor();
  await tiana.getByRole("button", { name: "Discussions (2)" }).waitFor();

  await write(hanta, "La TVA est déclarée.");
  await bubble.getByText("1", { exact: true }).waitFor();
  await tiana.getByRole("button", { name: "Discussions (3)" }).click();
  const unread = tiana.getByRole("button", { name: /Hanta Rakoto.*La TVA est déclarée.*Non lu/ });
  await unread.waitFor();
  await tiana.keyboard.press("Escape");

  await bubble.click();
  await messages(tiana, "La TVA est déclarée.").waitFor();
  await tiana.getByRole("dialog", { name: "Chat Hanta Rakoto" }).getByText("En ligne", { exact: true }).waitFor();
  await tiana.getByRole("button", { name: "Discussions (2)" }).click();
  await tiana.getByRole("button", { name: /Hanta Rakoto.*La TVA est déclarée/ }).waitFor();
  expect(await unread.count()).toBe(0);
  await tiana.keyboard.press("Escape");

  await write(tiana, "Merci, je classe le dossier.");
  await messages(hanta, "Merci, je classe le dossier.").waitFor();
});

test("what is written without network arrives once, even when the platform's first answer is lost", async () => {
  const [hanta, mamy] = await Promise.all([openAs("hanta"), openAs("mamy")]);
  const conversation = `${applicationUrl}/comptes/messages/personal/2`;
  await Promise.all([hanta.goto(conversation), mamy.goto(conversation)]);
  const text = "Je suis dans le taxi-brousse.";
  await messages(hanta, "Merci Mamy. Prends-les en photo, je les fais remplacer.").waitFor();
  await hanta.context().setOffline(true);
  await write(hanta, text);
  const waiting = hanta.getByText("En attente du réseau…");
  await waiting.waitFor();

  const isSending = (request: Request) => request.method() === "POST" && request.url().endsWith("/personal/2");
  let isAnswerLost = false;
  await hanta.route("**/personal/2", async (route) => {
    if (isAnswerLost || !isSending(route.request())) return route.continue();
    isAnswerLost = true;
    await route.fetch();
    await route.abort();
  });
  const answer = hanta.waitForResponse((response) => isSending(response.request()));
  await hanta.context().setOffline(false);
  await answer;
  await waiting.waitFor({ state: "detached" });
  await Promise.all([hanta.reload(), mamy.reload()]);
  for (const page of [hanta, mamy]) {
    await messages(page, text).waitFor();
    expect(await messages(page, text).count()).toBe(1);
  }
});

test("somebody is found, asked for contact and told on their device; they accept, and the two write to each other", async () => {
  const [tiana, solo] = await Promise.all([openAs("tiana"), openAs("solo")]);
  await tiana.goto(`${applicationUrl}/comptes/messages/personal`);
  await tiana.getByRole("searchbox").fill("solo");
  await tiana.getByRole("button", { name: "Demander un contact" }).click();
  await tiana.getByText("Invitation envoyée").waitFor();

  // Solo has no workspace: the request waits among their own messages.
  await solo.waitForFunction(() => window.browserShell?.shownNotifications[0]?.title === "Demande de contact");
  await solo.getByRole("button", { name: "Notifications (1)" }).click();
  await solo.getByRole("button", { name: /Tiana Rabe, Demande de contact/ }).click();
  await solo.getByRole("button", { name: "Accepter" }).click();

  await tiana.getByRole("button", { name: "Écrire" }).click();
  await write(tiana, "Bonjour Solo, quels sont vos prix ?");
  await solo.getByRole("link", { name: /Tiana Rabe/ }).click();
  await messages(solo, "Bonjour Solo, quels sont vos prix ?").waitFor();
});

test("notifications are read, unread and deleted, and lead to what they are about", async () => {
  const page = await openAs("hanta");
  const act = async (notification: string, action: string) => {
    const row = page.getByRole("listitem").filter({ hasText: notification });
    await row.getByRole("button", { name: /^Actions/ }).click();
    await page.getByRole("menuitem", { name: action }).click();
  };
  await openEspace(page, "Épicerie Hanta");
  await page.goto(`${applicationUrl}/notifications`);
  await act("Identité vérifiée", "Marquer comme non lue");
  await page.getByRole("button", { name: "Notifications (4)" }).waitFor();
  await act("Stock bas", "Supprimer");
  await page.getByText("Stock bas").waitFor({ state: "detached" });
  await page.getByRole("button", { name: /Identité vérifiée/ }).click();
  await page.waitForURL("**/comptes/profil/verifications");

  // In the workspace that was open last, whose contacts may be from elsewhere.
  await page.getByRole("button", { name: "Notifications (2)" }).click();
  await page.getByRole("button", { name: /Solo Ravelo, Demande de contact/ }).click();
  await page.getByRole("button", { name: "Accepter" }).click();
  await page.getByRole("link", { name: "Amis" }).click();
  await page.getByRole("button", { name: "Discuter avec Solo Ravelo" }).click();
  await page
    .getByRole("navigation", { name: "Conversations" })
    .getByRole("link", { name: /Solo Ravelo/ })
    .waitFor();
});

test("a customer gives their opinion from the link alone, once", async () => {
  const page = await application.openBrowser();
  await page.goto(`${applicationUrl}/satisfaction/${demoSurveyToken}`);
  await page.getByText("4", { exact: true }).click();
  await page.getByRole("button", { name: "Envoyer mon avis" }).click();
  await page.getByRole("heading", { name: "Merci pour votre avis" }).waitFor();
  await page.reload();
  await page.getByRole("heading", { name: "Merci pour votre avis" }).waitFor();
});
