import { QueryClient, QueryClientProvider } from "@tanstack/react-query";
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/platformStub";
import { stubBridge } from "@tests/helpers/stubBridge";
import { bootstrapOf } from "@tests/helpers/testEspaces";
import type { ReactNode } from "react";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import type { EspaceMember } from "@/core/records/espace";
import type { Lieu } from "@/core/records/lieu";
import { ToastHost } from "@/ui/toasts/ToastHost";
import { EspaceWorkspaceProvider } from "./EspaceWorkspaceProvider";
import EspaceMembresPage from "./members/EspaceMembresPage";
import { LieuAddressField } from "./places/LieuAddressField";
import { emptyLieuForm } from "./places/lieuForm";
import { EspaceProfileModal } from "./profile/EspaceProfileModal";

const { contexte, permissions } = bootstrapOf(1);
const refreshEspaces = vi.fn();
vi.mock("@/core/workspace/contextEspaceActive", () => ({ useEspaceActive: () => ({ contexte, refreshEspaces }) }));
vi.mock("@/core/workspace/contextEntitlements", () => ({
  useEntitlements: () => ({ espacePermissions: permissions }),
}));
vi.mock("@/core/workspace/contextAccessControl", () => ({ useAccessControl: () => ({ canAccessHref: () => true }) }));
vi.mock("@/core/realtime/contextSocket", () => ({
  useSocketContext: () => ({ socket: null }),
  espacePresenceStatuses: [],
}));
vi.mock("@/ui/presence/PresenceProvider", () => ({ usePresence: () => ({}), usePresenceOptional: () => null }));

beforeEach(() => void stubBridge());

const open = (content: ReactNode) =>
  render(
    <MemoryRouter>
      <QueryClientProvider client={new QueryClient()}>
        <EspaceWorkspaceProvider>{content}</EspaceWorkspaceProvider>
        <ToastHost />
      </QueryClientProvider>
    </MemoryRouter>,
  );

const dates = { dateCreation: "2026-01-01T08:00:00.000Z", dateModification: "2026-01-01T08:00:00.000Z" };

test("a profile that was saved is shown everywhere, also when its logo is refused", async () => {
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
  const requests = stubPlatform((request) => {
    if (pathOf(request) === "/espaces/lieux") return success([shop]);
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

test("who was taken out of the workspace is at once no longer offered its ownership", async () => {
  const tiana: EspaceMember = {
    ...contexte.membre,
    espaceMembreId: 2,
    utilisateurId: 2,
    email: "tiana@brevantil.test",
    prenom: "Tiana",
  };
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

test("an address that was typed and not chosen gives way to the one that will be saved", async () => {
  stubPlatform(() => success({ locations: [] }));
  await open(
    <>
      <input aria-label="Téléphone" />
      <LieuAddressField adresse="12 rue Rainitovo" disabled={false} onChoose={() => {}} />
    </>,
  );
  const address = page.getByRole("combobox", { name: "Adresse" });
  await address.fill("Ailleurs");
  await page.getByLabelText("Téléphone").click();
  await expect.element(address).toHaveValue("12 rue Rainitovo");
});
