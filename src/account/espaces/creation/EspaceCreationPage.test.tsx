/*
 * Tests the creation form in a real browser, from the filled form to the opening of the new
 * workspace. The stubs lose, refuse or hold chosen answers, and the tests then look at the
 * requests sent, at the text shown and at the address given to the native bridge's `navigate`.
 */
import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { bootstrapOf } from "@tests/helpers/components/testEspaces";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { getNativeBridge } from "@/core/shell/nativeBridge";
import EspaceCreationPage from "./EspaceCreationPage";
import { saveEspaceCreationDraft } from "./espaceCreationDraft";
import { draftOfAtelier } from "./testDraft";

/**
 * The workspace that the platform says it has made. Its number 3 gives the host `espace-3`
 * expected below.
 */
const { contexte } = bootstrapOf(3);

test("a workspace is made once, though its answer gets lost and a picture is refused at first", async () => {
  stubBridge();
  const navigate = vi.fn();
  Object.assign(getNativeBridge() ?? {}, { navigate });

  // Keeps the requests in their order, so that the whole exchange can be compared at the end.
  const sent: string[] = [];
  // A set, so that an identifier sent twice counts once.
  const creationIds = new Set<string | null>();
  let isCoverRefused = true;
  stubPlatform(async (request) => {
    const path = pathOf(request);
    // Answered before the log, which leaves these checks out of the expected order. Their refusal
    // also shows that a creation can do without the preview of the address.
    if (path.startsWith("/espaces/sous-domaine")) return refusal(500, "internalError");
    sent.push(`${request.method} ${path}`);
    if (request.method === "POST") {
      // Read before the identifier is added: false for the first POST, true for the second.
      const isRepeat = creationIds.size > 0;
      creationIds.add(request.headers.get("x-request-id"));
      // Holds the answer long enough for the second half of the double click to fall while the
      // first request is pending.
      await new Promise((resolve) => setTimeout(resolve, 100));
      // What `fetch` throws when no answer arrives: the page can't tell whether the workspace was
      // made.
      if (!isRepeat) throw new TypeError("Failed to fetch");
      return success(contexte);
    }
    if (path === "/espaces/contexte") return success(contexte);
    return path === "/espaces/cover" && isCoverRefused ? refusal(500, "internalError") : success(contexte.espace);
  });

  saveEspaceCreationDraft(draftOfAtelier);
  await renderInEspace(<EspaceCreationPage />, { url: "/comptes/espaces/creation?retry=creation", bootstrap: null });
  const picture = new File(["x"], "image.png", { type: "image/png" });
  await page.getByLabelText("Choisir logo de l’espace").upload(picture);
  await page.getByLabelText("Choisir couverture de l’espace").upload(picture);

  const create = page.getByRole("button", { name: "Créer mon espace" });
  // Must send one POST, not two.
  await create.dblClick();
  await expect.element(page.getByText("rien ne sera enregistré deux fois")).toBeVisible();
  await create.click();
  const addPictures = page.getByRole("button", { name: "Réessayer l’ajout des images" });
  // Enabled again once the first sending of the pictures is over. The cover is accepted from then
  // on.
  await expect.element(addPictures).toBeEnabled();
  isCoverRefused = false;
  await addPictures.click();

  await vi.waitFor(() =>
    expect(navigate).toHaveBeenCalledExactlyOnceWith("https://espace-3.brevantil.test/espace", false),
  );
  const pictures = ["PUT /espaces/logo", "PUT /espaces/cover"];
  // The first POST gets lost and the second succeeds. The logo goes through and the cover is
  // refused, so the next try reads the context and sends both pictures again.
  expect(sent).toEqual(["POST /espaces", "POST /espaces", ...pictures, "GET /espaces/contexte", ...pictures]);
  // Both POSTs carry the same `x-request-id`, by which the second can be known as a repeat of the
  // first.
  expect(creationIds.size).toBe(1);
});

test("who leaves while the workspace is being made is not taken into it", async () => {
  stubBridge();
  const navigate = vi.fn();
  Object.assign(getNativeBridge() ?? {}, { navigate });
  // Held until `release`, so that the person leaves while the request is surely pending.
  const creation = heldAnswer(success(contexte));
  stubPlatform((request) => (request.method === "POST" ? creation.answer() : success(null)));

  saveEspaceCreationDraft(draftOfAtelier);
  const { rerender } = await renderInEspace(<EspaceCreationPage />, {
    url: "/comptes/espaces/creation?retry=creation",
    bootstrap: null,
  });
  await page.getByRole("button", { name: "Créer mon espace" }).click();
  // Takes the form off the screen before the answer comes. The person must still learn that the
  // workspace is ready, but without being moved.
  await rerender("Ailleurs");
  creation.release();
  await expect.element(page.getByText(/^Votre espace «.+» est prêt/)).toBeVisible();
  expect(navigate).not.toHaveBeenCalled();
});

test("who comes from a document starts with their own name and telephone", async () => {
  const profile = { prenom: "Lova", nom: "Rabe", telephone: "+261341234567", photo: null, dateNaissance: null };
  const stamp = { adresse: null, profilComplet: false, dateCreation: "2026-01-01", dateModification: "2026-01-01" };
  // Answers the profile's path with the profile, and anything else with nothing.
  stubPlatform((request) =>
    success(pathOf(request).endsWith("/profil") ? { utilisateurId: 1, ...profile, ...stamp } : null),
  );
  // A CV's page as the way back is what makes the form ask for the profile.
  const redirect = encodeURIComponent("/espace/tasmio/apercu/cv/local-1");
  await renderInEspace(<EspaceCreationPage />, {
    url: `/comptes/espaces/creation?redirect=${redirect}`,
    bootstrap: null,
  });
  await expect.element(page.getByLabelText("Nom de l’espace")).toHaveValue("Lova Rabe");
  // The number was stored without a space: the field sets the country's code apart.
  await expect.element(page.getByLabelText("Numéro de téléphone")).toHaveValue("+261 341234567");
});
