import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { bootstrapOf } from "@tests/helpers/components/testEspaces";
import type { ReactNode } from "react";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import type { EspaceMember } from "@/core/records/espace";
import type { Lieu } from "@/core/records/lieu";
import { Modal } from "@/ui/modal/Modal";
import { EspaceWorkspaceProvider } from "./EspaceWorkspaceProvider";
import EspaceMembresPage from "./members/EspaceMembresPage";
import { EspaceMcpPolicyForm } from "./modules/mcp/EspaceMcpPolicyForm";
import EspaceLieuxPage from "./places/EspaceLieuxPage";
import { LieuAddressField } from "./places/LieuAddressField";
import { emptyLieuForm } from "./places/lieuForm";
import { EspaceProfileModal } from "./profile/EspaceProfileModal";

const { contexte } = bootstrapOf(1);
/** A write stands, whether or not what it changed can be read again. */
const refreshEspaces = vi.fn(() => Promise.reject(new Error("Hors ligne.")));

const inWorkspace = (content: ReactNode) => <EspaceWorkspaceProvider>{content}</EspaceWorkspaceProvider>;
const open = (content: ReactNode) => renderInEspace(inWorkspace(content), { espaceActive: { refreshEspaces } });

const dates = { dateCreation: "2026-01-01T08:00:00.000Z", dateModification: "2026-01-01T08:00:00.000Z" };
const shop: Lieu = {
  ...emptyLieuForm,
  ...dates,
  id: 7,
  espaceId: 1,
  nom: "Boutique",
  adresse: "12 rue Rainitovo",
  archiveLe: null,
  principal: true,
  siegeLegal: false,
  creeParUtilisateurId: 1,
};

test("a profile that was saved is shown everywhere, also when its logo is refused", async () => {
  const requests = stubPlatform((request) => {
    if (request.method === "GET") return success(pathOf(request).startsWith("/espaces/lieux") ? [shop] : contexte);
    return request.method === "PATCH" ? success(contexte.espace) : refusal(400, "invalidPayload", "Logo refusé.");
  });
  const onClose = vi.fn();
  await open(<EspaceProfileModal onClose={onClose} />);
  await page.getByLabelText("Téléphone").fill("034");
  await page.getByLabelText("Choisir logo de l’espace").upload(new File(["x"], "logo.png", { type: "image/png" }));
  await page.getByRole("button", { name: "Enregistrer" }).click();

  await expect.element(page.getByText("Logo refusé.")).toBeVisible();
  const saved = requests.find(({ method }) => method === "PATCH");
  expect(await saved?.json()).toEqual({ nom: "Espace 1", lieuPrincipalId: 7, telephone: "034", devise: "MGA" });
  expect(refreshEspaces).toHaveBeenCalledOnce();
  expect(onClose).not.toHaveBeenCalled();
});

const tiana: EspaceMember = {
  ...contexte.membre,
  espaceMembreId: 2,
  utilisateurId: 2,
  email: "tiana@brevantil.test",
  prenom: "Tiana",
};

test("who was taken out of the workspace is at once no longer offered its ownership", async () => {
  let status: EspaceMember["status"] = "active";
  stubPlatform((request) => {
    if (pathOf(request) === "/espaces/invitations") return success([]);
    if (request.method === "GET") return success([contexte.membre, { ...tiana, status }]);
    status = "removed";
    return success({ ...tiana, status });
  });
  await open(<EspaceMembresPage />);
  await page.getByRole("button", { name: "Retirer tiana@brevantil.test de l’espace" }).click();
  await expect.element(page.getByText("Retiré", { exact: true })).toBeVisible();
  await page.getByRole("button", { name: "Transférer la propriété" }).click();
  await expect.element(page.getByRole("button", { name: "Lancez la procédure de transfert" })).toBeDisabled();
});

test("a wrong role that is corrected at once gives way to the right one, also to the one before", async () => {
  const answer = heldAnswer(success(tiana));
  const saved: string[] = [];
  stubPlatform(async (request) => {
    if (pathOf(request) === "/espaces/invitations") return success([]);
    if (request.method === "GET") return success([contexte.membre, { ...tiana, role: saved.at(-1) ?? tiana.role }]);
    saved.push((await request.json()).role);
    return answer.answer();
  });
  await open(<EspaceMembresPage />);
  const select = page.getByLabelText("Rôle de Tiana");
  for (const role of ["Gérant", "Employé"]) {
    await select.click();
    await page.getByRole("option", { name: role }).click();
    await expect.element(select).toHaveTextContent(role);
  }
  expect(saved).toEqual(["gerant"]);
  answer.release();
  await expect.poll(() => saved).toEqual(["gerant", "employe"]);
  await expect.element(select).toHaveTextContent("Employé");
});

test("an address that was typed and not chosen says so, and gives way to the former one once it is emptied", async () => {
  stubPlatform(() => success({ locations: [] }));
  await open(
    <Modal open titre="Ajouter un lieu" onClose={() => {}}>
      <LieuAddressField adresse="12 rue Rainitovo" onChoose={() => {}} />
      <input aria-label="Téléphone" />
    </Modal>,
  );
  const address = page.getByRole("combobox", { name: "Adresse" });
  await address.fill("Ailleurs");
  await userEvent.tab();
  await expect.element(page.getByLabelText("Téléphone")).toHaveFocus();
  await expect.element(address).toHaveValue("Ailleurs");
  await expect.element(address).toHaveAccessibleDescription(/Choisissez une adresse proposée/);
  await address.fill("");
  await userEvent.tab();
  await expect.element(address).toHaveValue("12 rue Rainitovo");
  await expect.element(address).toBeValid();
});

test("the places page tells a failed load of the members, and loads again", async () => {
  let members = refusal(403, "forbidden");
  stubPlatform((request) =>
    pathOf(request).startsWith("/espaces/lieux") ? success([{ ...shop, responsableUtilisateurId: 1 }]) : members,
  );
  await open(<EspaceLieuxPage />);
  await expect.element(page.getByText("Impossible de charger vos lieux pour le moment.")).toBeVisible();
  members = success([{ ...contexte.membre, prenom: "Tiana" }]);
  await page.getByRole("button", { name: "Réessayer" }).click();
  await expect.element(page.getByText("Tiana")).toBeVisible();
  await expect.element(page.getByText("Impossible de charger")).not.toBeInTheDocument();
});

test("a changed place is sent whole, and a refused form sends nothing", async () => {
  const stored = { ...shop, latitude: -18.9, longitude: 47.5, responsableUtilisateurId: 9, villeId: 4 };
  const requests = stubPlatform((request) => {
    if (request.method === "PATCH") return success(stored);
    return success(pathOf(request).startsWith("/espaces/lieux") ? [stored] : []);
  });
  await open(<EspaceLieuxPage />);
  await page.getByRole("button", { name: "Modifier Boutique" }).click();
  const name = page.getByPlaceholder("Ex. Agence du centre");
  const save = page.getByRole("button", { name: "Enregistrer les modifications" });
  await name.clear();
  await save.click();
  await expect.element(page.getByText("Vérifiez les informations du lieu avant de l’enregistrer.")).toBeVisible();
  await name.fill(" Agence ");
  await page.getByLabelText("Faire de ce lieu l’adresse principale").click();
  await save.click();

  await expect.element(page.getByText("Les modifications ont été enregistrées.")).toBeVisible();
  const writes = requests.filter(({ method }) => method === "PATCH");
  expect(await Promise.all(writes.map((write) => write.json()))).toEqual([
    {
      ...emptyLieuForm,
      nom: "Agence",
      adresse: shop.adresse,
      latitude: -18.9,
      longitude: 47.5,
      responsableUtilisateurId: 9,
      villeId: 4,
    },
  ]);
});

const policy = {
  enabled: true,
  allowSensitive: false,
  allowedClientIds: ["a"],
  maxGrantDays: 30,
  userReadsPerMinute: 60,
  spaceReadsPerMinute: 600,
};

test("the assistants’ policy follows what others save, until somebody types in it", async () => {
  const { rerender } = await open(<EspaceMcpPolicyForm policy={policy} />);
  const days = page.getByLabelText("Durée maximale");
  await rerender(inWorkspace(<EspaceMcpPolicyForm policy={{ ...policy, maxGrantDays: 31 }} />));
  await expect.element(days).toHaveValue("31");
  await days.fill("7");
  await rerender(inWorkspace(<EspaceMcpPolicyForm policy={{ ...policy, maxGrantDays: 32 }} />));
  await expect.element(days).toHaveValue("7");
});

test("the assistants’ policy is saved by its button only, and only within its limits", async () => {
  const requests = stubPlatform(({ method }) =>
    success(method === "PUT" ? { revoked: 2 } : { policy, connections: [], usage: [] }),
  );
  await open(<EspaceMcpPolicyForm policy={policy} />);
  const days = page.getByLabelText("Durée maximale");
  const save = page.getByRole("button", { name: "Enregistrer et révoquer" });
  await days.fill("10");
  await userEvent.keyboard("{Enter}");
  await days.fill("366");
  await save.click();
  await expect.element(page.getByText("Vérifiez les limites et les identifiants clients.")).toBeVisible();
  await days.fill("7");
  await page.getByText("Limiter aux identifiants OAuth approuvés").click();
  await save.click();

  await expect.element(page.getByText("Politique MCP enregistrée.")).toBeVisible();
  const writes = requests.filter(({ method }) => method === "PUT");
  expect(await Promise.all(writes.map((write) => write.json()))).toEqual([
    { ...policy, maxGrantDays: 7, allowedClientIds: null },
  ]);
});
