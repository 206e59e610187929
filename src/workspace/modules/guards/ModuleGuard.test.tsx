/*
 * Runs ModuleGuard in a browser with its sources of rights mocked, while the access control and
 * the record of unsaved work stay real. The mocked hooks read one mutable object, `known`; a test
 * changes it and renders again to play news from the server. The long test follows one typed note
 * through checks, closures and withdrawn rights, and the table covers modules that are closed from
 * the first render.
 */
import { createContext, useContext, useRef } from "react";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { AccessControlProvider, useAccessControl } from "@/core/workspace/contextAccessControl";
import type { LoadingStatus } from "@/core/workspace/entitlementRules";
import { useMay } from "@/core/workspace/useMay";
import { ModuleGuard } from "./ModuleGuard";

/**
 * Vitest lifts the mock factories above the imports, so the state they share is hoisted with them.
 */
const { known, router } = vi.hoisted(() => ({
  known: {
    status: "ready" as LoadingStatus,
    inCatalogue: {},
    inEspace: {},
    isActive: true,
    mayRead: true,
    mayWrite: true,
  },
  router: { replace: vi.fn() },
}));
/**
 * Read only when a mocked hook is called, by which time this constant exists, so it needs no
 * hoisting.
 */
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
vi.mock("@/core/workspace/contextEntitlements", () => {
  const EntitlementsContext = createContext<object | null>(null);
  // Like a context hook, it prefers a provided value. The guard, outside its own provider, reads
  // the current `known`, whereas the pages inside read the entitlements that the guard kept for
  // them.
  const useEntitlements = () => {
    const kept = useContext(EntitlementsContext);
    const { inEspace, isActive, mayRead, mayWrite } = known;
    const granted: Record<string, boolean> = {
      "crm.read": mayRead,
      "crm.create": mayWrite,
      "espace.modules.manage": false,
    };
    return (
      kept ?? {
        modules: [{ ...crm, ...inEspace }],
        espacePermissions: Object.keys(granted).map((key) => ({ permissionKey: key, granted: granted[key] })),
        hasModule: () => isActive,
        hasEspacePermission: (key: string) => granted[key],
      }
    );
  };
  return { EntitlementsContext, useEntitlements };
});

/**
 * A shallow copy is enough to restore from, since the tests replace the fields of `known` and
 * never change the objects inside.
 */
const open = { ...known };
beforeEach(() => void Object.assign(known, open));

/** As every page does, it shows nothing to who may not open it, or may not write there. */
const Page = () => {
  // Without the kept rights, losing `crm.create` would make this page drop its input, and the
  // typed text with it.
  const { canAccessHref } = useAccessControl();
  const may = useMay();
  const note = useRef<HTMLInputElement>(null);
  useUnsavedWork(() => Boolean(note.current?.value));
  return canAccessHref("/espace/crm") && may("crm.create") && <input ref={note} aria-label="Note" />;
};

const guarded = () => (
  <MemoryRouter>
    <AccessControlProvider>
      <ModuleGuard moduleKey="crm">
        <Page />
      </ModuleGuard>
    </AccessControlProvider>
  </MemoryRouter>
);

test("what a member types comes back with their access", async () => {
  known.status = "loading";
  const { rerender } = await render(guarded());
  // News adds up: a field keeps its last value until a later step replaces it.
  const learn = (news: Partial<typeof known>) => {
    Object.assign(known, news);
    return rerender(guarded());
  };
  await expect.element(page.getByRole("status", { name: "Vérification des accès au module" })).toBeVisible();

  await learn({ status: "ready" });
  const note = page.getByLabelText("Note");
  await note.fill("à moitié écrit");
  // The module is already inactive here, but a status of loading or networkError is decided first,
  // so the page stays visible through both steps.
  await learn({ status: "loading", isActive: false });
  await learn({ status: "networkError" });
  await expect.element(note).toBeVisible();
  // `isActive` is still false; maintenance goes before it, so the note is hidden, not withdrawn.
  await learn({ status: "ready", inCatalogue: { maintenance: true } });
  await expect.element(page.getByText("CRM est en maintenance")).toBeVisible();
  await expect.element(note).not.toBeVisible();
  await learn({ inCatalogue: {}, isActive: true });
  await expect.element(note).toHaveValue("à moitié écrit");

  // Access is still granted, as `crm.read` remains. Only the unsaved note makes the guard hold on
  // to the former rights.
  await learn({ mayWrite: false });
  await expect.element(note).toBeVisible();
  await learn({ mayRead: false });
  await expect.element(page.getByText(/^Votre rôle ne permet plus .* n’est pas enregistré/)).toBeVisible();
  await learn({ mayRead: true, mayWrite: true, isActive: false });
  await expect.element(page.getByText(/^Cette application a été désactivée/)).toBeVisible();
  await expect.element(note).not.toBeVisible();
  await learn({ isActive: true });
  await expect.element(note).toHaveValue("à moitié écrit");

  // With the note empty nothing is left to protect, so the same loss of access now unmounts the
  // page and redirects.
  await note.clear();
  await learn({ isActive: false });
  await expect.element(note).not.toBeInTheDocument();
  // The single call also proves that the earlier closures, which held a typed note, redirected
  // nowhere.
  expect(router.replace.mock.calls).toEqual([
    ["/espace/modules-permissions?redirect=%2Fespace%2Fcrm%2F7%3Fonglet%3Dsuivi"],
  ]);
});

// Nothing was granted before in these cases, so each shows its notice without mounting the page.
// The second and third also check that maintenance wins over a failed check and over an inactive
// module.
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
