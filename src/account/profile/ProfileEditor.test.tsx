/*
 * Checks that the profile dialog keeps unsaved typing when its profile changes underneath, and
 * that blanks are sent as null. The dialog is filled, rendered again with another photo as after
 * an upload, and then saved against a stubbed platform.
 */
import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { hanta } from "@tests/helpers/components/testPerson";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import type { UtilisateurProfile } from "@/core/records/account";
import { ProfileEditor } from "./ProfileEditor";

/**
 * The names and the telephone are filled in because the form refuses them empty.
 */
const profile: UtilisateurProfile = {
  utilisateurId: 1,
  nom: "Rakoto",
  prenom: "Hanta",
  telephone: "0341200011",
  photo: null,
  dateNaissance: null,
  adresse: null,
  profilComplet: true,
  dateCreation: "2026-01-01T00:00:00Z",
  dateModification: "2026-01-01T00:00:00Z",
};

test("what is typed outlives a new photo, and is sent trimmed", async () => {
  const requests = stubPlatform(() => success(profile));
  const onClose = vi.fn();
  const showWith = (photo: string | null) => <ProfileEditor profile={{ ...profile, photo }} onClose={onClose} />;
  // `reloadSession` has to yield a person, since the submit throws when it gives null.
  const { rerender } = await renderInEspace(showWith(null), { auth: { reloadSession: async () => hanta } });
  await page.getByLabelText("Nom", { exact: false }).first().fill(" Rabe ");
  await page.getByLabelText("Adresse").fill("  ");
  await rerender(showWith("data:image/gif;base64,R0lGODlhAQABAAAAACw="));
  await page.getByRole("button", { name: "Enregistrer" }).click();

  await vi.waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  // The body holds the five texts and no photo, which travels in a request of its own.
  expect(await requests.find(({ method }) => method === "PATCH")?.json()).toEqual({
    nom: "Rabe",
    prenom: "Hanta",
    telephone: "0341200011",
    dateNaissance: null,
    adresse: null,
  });
});
