import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { AccessControlProvider, useAccessControl } from "@/core/workspace/contextAccessControl";
import type { LoadingStatus } from "@/core/workspace/entitlementRules";
import { ModuleGuard } from "./ModuleGuard";

const { known, router } = vi.hoisted(() => ({
  known: { status: "ready" as LoadingStatus, inCatalogue: {}, inEspace: {}, isActive: true, mayRead: true },
  router: { replace: vi.fn() },
}));
const crm = { codeModule: "crm", nomModule: "CRM", publier: true, maintenance: false };

vi.mock("@/core/navigation/workspaceNavigation", () => ({
  useWorkspaceRouter: () => router,
  useWorkspacePathname: () => "/espace/crm/7",
  useWorkspaceSearchParams: () => new URLSearchParams("onglet=suivi"),
}));
vi.mock("@/core/session/contextAuthentification", () => ({ useAuth: () => ({ utilisateur: { systemRoles: [] } }) }));
vi.mock("@/core/workspace/contextEspaceActive", () => ({
  useEspaceActive: () => ({ contexte: null, selectionStatus: "ready", retry: () => {} }),
}));
vi.mock("@/core/workspace/contextModules", () => ({
  useModules: () => ({ status: known.status, getModule: () => ({ ...crm, ...known.inCatalogue }) }),
}));
vi.mock("@/core/workspace/contextEntitlements", () => ({
  useEntitlements: () => {
    const { inEspace, isActive, mayRead } = known;
    return {
      modules: [{ ...crm, ...inEspace }],
      hasModule: () => isActive,
      hasEspacePermission: () => mayRead,
    };
  },
}));

const open: typeof known = { status: "ready", inCatalogue: {}, inEspace: {}, isActive: true, mayRead: true };
beforeEach(() => void Object.assign(known, open));

/** As every page does, it shows nothing to who may not open it. */
const Page = () => useAccessControl().canAccessHref("/espace/crm") && <input aria-label="Note" />;

const guarded = () => (
  <MemoryRouter>
    <AccessControlProvider>
      <ModuleGuard moduleKey="crm">
        <Page />
      </ModuleGuard>
    </AccessControlProvider>
  </MemoryRouter>
);

test("what a member types stays until the access is refused", async () => {
  known.status = "loading";
  const { rerender } = await render(guarded());
  const learn = (news: Partial<typeof known>) => {
    Object.assign(known, news);
    return rerender(guarded());
  };
  await expect.element(page.getByRole("status", { name: "Vérification des accès au module" })).toBeVisible();

  await learn({ status: "ready" });
  const note = page.getByLabelText("Note");
  await note.fill("à moitié écrit");
  await learn({ status: "loading", isActive: false });
  await learn({ status: "networkError" });
  await expect.element(note).toBeVisible();
  await learn({ status: "ready", inCatalogue: { maintenance: true } });
  await expect.element(page.getByText("CRM est en maintenance")).toBeVisible();
  await expect.element(note).not.toBeVisible();
  await learn({ inCatalogue: {}, isActive: true });
  await expect.element(note).toHaveValue("à moitié écrit");

  await learn({ isActive: false });
  await expect.element(note).not.toBeInTheDocument();
  expect(router.replace.mock.calls).toEqual([
    ["/espace/modules-permissions?redirect=%2Fespace%2Fcrm%2F7%3Fonglet%3Dsuivi"],
  ]);
});

test.each([
  ["without an answer", { status: "networkError" }, "Les droits du module ne peuvent pas être vérifiés."],
  ["in maintenance", { status: "networkError", inCatalogue: { maintenance: true } }, "CRM est en maintenance"],
  ["just reopened", { inEspace: { maintenance: true }, isActive: false }, "CRM est en maintenance"],
  [
    "without the permission",
    { mayRead: false },
    "Votre rôle ne permet pas d’ouvrir cette page. Demandez à un responsable de cet espace.",
  ],
])("a module %s says so", async (_, news, text) => {
  Object.assign(known, news);
  await render(guarded());
  await expect.element(page.getByText(text)).toBeVisible();
  await expect.element(page.getByLabelText("Note")).not.toBeInTheDocument();
});
