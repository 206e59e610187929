/*
 * Checks the two fallbacks of the avatar in a browser: where its status dot comes from, and when
 * initials replace the picture.
 */
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { AvatarWithStatus } from "./AvatarWithStatus";

// Both avatars carry the same id, but the null status of the second overrides what is known, so it
// shows no dot.
test("The dot follows what the server tells, unless the page says that there is none", async () => {
  const { receive } = await renderInEspace(
    <>
      <AvatarWithStatus name="Tiana Rabe" utilisateurId={2} showStatus />
      <AvatarWithStatus name="Mamy Andria" utilisateurId={2} showStatus status={null} />
    </>,
  );
  // Nothing is known before the first server message, so there is no dot yet.
  expect(page.getByTitle("En ligne").elements()).toHaveLength(0);
  receive("presence:initial", { 2: { online: true, status: "online", lastSeen: null } });
  await expect.element(page.getByTitle("En ligne")).toBeVisible();
  receive("presence:update", { utilisateurId: 2, online: false, status: "idle", lastSeen: null });
  await expect.element(page.getByTitle("Inactif")).toBeVisible();
});

test("A picture that doesn't load gives way to the initials, and another one is tried again", async () => {
  // An empty SVG still loads, unlike the broken PNG data below, which triggers the error handler.
  const photo = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg"/>')}`;
  const { container, rerender } = await render(
    <AvatarWithStatus name="Solo Ravelo" photoProfil="data:image/png,absente" />,
  );
  await expect.element(page.getByText("SR")).toBeVisible();
  await rerender(<AvatarWithStatus name="Solo Ravelo" photoProfil={photo} />);
  // The new address differs from the one that failed, so an image is rendered again.
  await expect.poll(() => container.querySelector("img")?.src).toBe(photo);
});
