import { QueryClient, QueryClientProvider } from "@tanstack/react-query";
import { stubPlatform, success } from "@tests/helpers/platformStub";
import { stubBridge } from "@tests/helpers/stubBridge";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import type { UtilisateurProfile } from "@/core/records/account";
import { ProfileEditor } from "./ProfileEditor";

vi.mock("@/core/session/contextAuthentification", () => ({ useAuth: () => ({ reloadSession: async () => ({}) }) }));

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
  stubBridge();
  const requests = stubPlatform(() => success(profile));
  const onClose = vi.fn();
  const queryClient = new QueryClient();
  const showWith = (photo: string | null) => (
    <QueryClientProvider client={queryClient}>
      <ProfileEditor profile={{ ...profile, photo }} onClose={onClose} />
    </QueryClientProvider>
  );
  const { rerender } = await render(showWith(null));
  await page.getByLabelText("Nom", { exact: false }).first().fill(" Rabe ");
  await page.getByLabelText("Adresse").fill("  ");
  await rerender(showWith("data:image/gif;base64,R0lGODlhAQABAAAAACw="));
  await page.getByRole("button", { name: "Enregistrer" }).click();

  await vi.waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  expect(await requests[0]?.json()).toEqual({
    nom: "Rabe",
    prenom: "Hanta",
    telephone: "0341200011",
    dateNaissance: null,
    adresse: null,
  });
});
