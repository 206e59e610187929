/*
 * Runs the workspace selection against a stubbed platform, storage and location, and checks what
 * stays open when loads overlap, fail or move to another host. Each test sets the memberships, the
 * remembered choice or the host, then drives the selection through its public methods and reads
 * its state. `platform`, `stored`, `requests` and `origin` are shared by the stubs and set anew
 * before each test. Held answers fix the order in which overlapping requests finish.
 */
import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { bootstrapOf, membershipOf } from "@tests/helpers/components/testEspaces";
import { beforeEach, expect, test, vi } from "vitest";
import { activeEspaceRequest, isActiveEspace } from "../api/activeEspace";
import { createQueryClient } from "../api/queryClient";
import { read } from "../api/requestInits";
import type { EspaceMembership } from "../records/espace";
import { createEspaceSelection } from "./createEspaceSelection";
import { espaceBootstrapQueryKey } from "./espaceBootstrap";

const hantaId = 1;
/**
 * The trailing 1 is `hantaId`: the choice is remembered per person.
 */
const rememberedKey = "brevantil:espaceActive:1";
const stored = new Map<string, string>();
/**
 * Both members are read when a request is answered, so a test can change them between two loads
 * without installing the stub again.
 */
const platform = {
  espaces: [] as EspaceMembership[],
  /** Holds back or refuses the answer to a path. */
  intervene: (_path: string, _espaceId: number): undefined | Response | Promise<Response> => undefined,
};
let requests: Request[] = [];
let origin = "https://brevantil.test";

beforeEach(() => {
  origin = "https://brevantil.test";
  stored.clear();
  vi.setSystemTime(Date.now() + 60_000); // Past the life of what the previous test prefetched or handed over.
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
    removeItem: (key: string) => stored.delete(key),
  });
  stubBridge(() => `${origin}/espace`);
  platform.espaces = [membershipOf(12), membershipOf(14)];
  platform.intervene = () => undefined;
  requests = stubPlatform((request) => {
    const path = pathOf(request);
    // A request without the header gives `Number(null)`, which is 0, so `intervene` sees 0 for
    // calls that aren't made for a workspace.
    const espaceId = Number(request.headers.get("x-espace-id"));
    // An intervention comes first, and undefined lets the normal answer through. The bootstrap is
    // built for the workspace named in the header, so it agrees with what was asked.
    return (
      platform.intervene(path, espaceId) ??
      success(path === "/espaces/bootstrap" ? bootstrapOf(espaceId) : platform.espaces)
    );
  });
});

/**
 * Nothing is requested yet: the state stays "loading" until a test calls `refreshEspaces`.
 */
const openSelection = () => {
  const queryClient = createQueryClient();
  const selection = createEspaceSelection(hantaId, queryClient);
  const activeId = () => selection.get().bootstrap?.contexte.espace.espaceId;
  return { selection, queryClient, activeId };
};

test("the only active workspace opens, is remembered, and everything reads its rights from the cache", async () => {
  platform.espaces = [membershipOf(12, "suspended"), membershipOf(14)];
  // The remembered workspace is the suspended one, so 14 can only open if the choice falls on
  // active memberships.
  stored.set(rememberedKey, "12");
  const { selection, queryClient, activeId } = openSelection();
  await selection.refreshEspaces();
  expect(activeId()).toBe(14);
  expect(selection.get().selectionStatus).toBe("single");
  expect(stored.get(rememberedKey)).toBe("14");
  expect(isActiveEspace(14)).toBe(true);
  expect(queryClient.getQueryData(espaceBootstrapQueryKey(hantaId, 14))).toEqual(bootstrapOf(14));
});

test("a choice that can't be read is forgotten, and the next attempt asks for one", async () => {
  // The leading zero makes the stored id unacceptable, although `Number` would read it as 12.
  stored.set(rememberedKey, "012");
  const { selection } = openSelection();
  await expect(selection.refreshEspaces()).rejects.toThrow("persistée est invalide et a été supprimée");
  // No HTTP answer is behind this failure, so there is no status to report.
  expect(selection.get()).toMatchObject({ selectionStatus: "networkError", errorStatus: null });
  expect(stored.size).toBe(0);
  await selection.retry();
  // The bad entry is gone and two active workspaces remain, so nothing decides between them.
  expect(selection.get().selectionStatus).toBe("selectionRequired");
});

test("the same workspace again cuts no request off and starts no page afresh; another one does both", async () => {
  stored.set(rememberedKey, "12");
  const { selection } = openSelection();
  await selection.refreshEspaces();
  const { tenantGeneration } = selection.get();
  const invoice = heldAnswer(success("sent"));
  platform.intervene = (path) => (path === "/api/facturation/factures" ? invoice.answer() : undefined);
  const sendInvoice = () => activeEspaceRequest("/api/facturation/factures", read);

  // Still unanswered while the same workspace is loaded again; aborting on every refresh would
  // make it reject.
  const sent = sendInvoice();
  await selection.refreshEspaces();
  expect(selection.get().tenantGeneration).toBe(tenantGeneration);
  invoice.release();
  expect(await sent).toBe("sent");

  const unanswered = heldAnswer(success("never"));
  platform.intervene = (path) => (path === "/api/facturation/factures" ? unanswered.answer() : undefined);
  // The expectation is attached before the switch, so the rejection already has a handler when
  // `selectEspace` aborts the request.
  const cutOff = expect(sendInvoice()).rejects.toThrow("annulée pendant le changement d’espace");
  await selection.selectEspace(14);
  await cutOff;
  expect(selection.get().tenantGeneration).toBe(tenantGeneration + 1);
});

test("of two loads under way the older one changes nothing", async () => {
  // An empty list, so the count of two at the end would fail if this late answer were applied.
  const older = heldAnswer(success([]));
  const { selection, activeId } = openSelection();
  platform.intervene = () => older.answer();
  const first = selection.refreshEspaces();
  // The first request has to reach the stub before the intervention is lifted, or it would get the
  // normal answer and nothing would be held.
  await vi.waitFor(() => expect(requests).toHaveLength(1));
  platform.intervene = () => undefined;
  stored.set(rememberedKey, "14");
  await selection.refreshEspaces();
  older.release();
  await first;
  expect(activeId()).toBe(14);
  expect(selection.get().espaces).toHaveLength(2);
});

test("a selection that fails during another puts the last workspace back, not the loading screen", async () => {
  stored.set(rememberedKey, "12");
  const { selection, activeId } = openSelection();
  await selection.refreshEspaces();
  platform.espaces.push(membershipOf(16));
  // `selectEspace` looks workspaces up in the loaded list, so 16 has to be loaded before it can be
  // chosen.
  await selection.refreshEspaces();
  const first = heldAnswer(success(bootstrapOf(14)));
  platform.intervene = (_path, espaceId) => (espaceId === 14 ? first.answer() : refusal(403, "espaceAccessDenied"));
  const selecting = selection.selectEspace(14);
  expect(selection.get().selectionStatus).toBe("loading");
  // The choice of 16 makes that of 14 outdated. Its refusal restores the last settled status,
  // "ready", and not the "loading" on display when it began.
  await expect(selection.selectEspace(16)).rejects.toThrow("Refusé.");
  // The bootstrap of 14 arrives now, but it belongs to an older generation, so 12 stays open.
  first.release();
  await selecting;
  expect(selection.get().selectionStatus).toBe("ready");
  expect(activeId()).toBe(12);
});

test("a check of the session during a selection doesn't undo it", async () => {
  stored.set(rememberedKey, "12");
  const { selection, activeId } = openSelection();
  await selection.refreshEspaces();
  // `selectEspace` registers its run before it first waits, so the refresh called right after it
  // holds back until 14 is open. Otherwise the refresh would become the newest load and reopen the
  // remembered 12.
  await Promise.all([selection.selectEspace(14), selection.refreshEspaces()]);
  expect(activeId()).toBe(14);
});

test("an outage is shown at the start, and later leaves open what is open", async () => {
  stored.set(rememberedKey, "12");
  const { selection, activeId } = openSelection();
  // The same 503 is used twice. Before anything has opened, the settled status is "networkError"
  // and shows; after a success it is "ready", so only `errorStatus` changes.
  const outage = () => refusal(503, "internalError");
  platform.intervene = outage;
  await expect(selection.refreshEspaces()).rejects.toThrow();
  expect(selection.get()).toMatchObject({ selectionStatus: "networkError", errorStatus: 503 });
  platform.intervene = () => undefined;
  await selection.retry();
  platform.intervene = outage;
  await expect(selection.refreshEspaces()).rejects.toThrow();
  expect(selection.get()).toMatchObject({ selectionStatus: "ready", errorStatus: 503 });
  expect(activeId()).toBe(12);
});

test("on a workspace's own host that one opens, and its loss is shown", async () => {
  origin = "https://espace-14.brevantil.test";
  const { selection, activeId } = openSelection();
  await selection.refreshEspaces();
  expect(activeId()).toBe(14);
  // Workspace 14 leaves the list while its own host is open. Falling back to 12 would show another
  // workspace under that address, so the selection closes and marks the person as a stranger.
  platform.espaces = [membershipOf(12)];
  await expect(selection.refreshEspaces()).rejects.toThrow("Le sous-domaine espace-14 ne correspond à aucune");
  expect(selection.get()).toMatchObject({ selectionStatus: "networkError", isStranger: true, bootstrap: null });
});

// None of these failures is a 403, a 404 or a membership error, so none proves that the person has
// lost the workspace.
test.each<[string, () => Response | Promise<Response>]>([
  ["loses the connection", () => Promise.reject(new TypeError("Failed to fetch"))],
  ["meets a 503", () => refusal(503, "internalError")],
  ["gets a page of HTML", () => new Response("<h1>Bad gateway</h1>", { status: 502 })],
])("a renewal of the session that %s leaves the workspace open", async (_name, answerRenewal) => {
  stored.set(rememberedKey, "12");
  const { selection, activeId } = openSelection();
  await selection.refreshEspaces();
  // The 401 on every other path is what brings the client to ask for a renewal.
  platform.intervene = (path) => (path === "/auth/refresh" ? answerRenewal() : refusal(401, "sessionExpired"));
  await expect(selection.refreshEspaces()).rejects.toThrow();
  expect(selection.get().selectionStatus).toBe("ready");
  expect(activeId()).toBe(12);
});

test("a bootstrap that is refused closes the workspace", async () => {
  stored.set(rememberedKey, "12");
  const { selection } = openSelection();
  await selection.refreshEspaces();
  // The list still contains workspace 12, so the refusal of the bootstrap alone must close it.
  platform.intervene = (path) => (path === "/espaces/bootstrap" ? refusal(403, "espaceAccessDenied") : undefined);
  await expect(selection.refreshEspaces()).rejects.toThrow();
  expect(selection.get()).toMatchObject({ selectionStatus: "networkError", bootstrap: null });
});

// The last column counts the bootstrap requests up to the first load on the new host: one if the
// handover is used, two if the person differs.
test.each([
  ["the same person finds the bootstrap loaded", hantaId, 1],
  ["another person loads their own", 2, 2],
])("on the host of the workspace just chosen, %s", async (_name, utilisateurId, loads) => {
  const countBootstraps = () => requests.filter((request) => pathOf(request) === "/espaces/bootstrap").length;
  const { selection } = openSelection();
  await selection.refreshEspaces();
  await selection.selectEspace(14);
  // Stands for the page being left. It clears the active workspace but not the handover, which the
  // next selection takes.
  selection.leave();

  origin = "https://espace-14.brevantil.test";
  const onHost = createEspaceSelection(utilisateurId, createQueryClient());
  await onHost.refreshEspaces();
  expect(onHost.get().bootstrap).toEqual(bootstrapOf(14));
  expect(countBootstraps()).toBe(loads);
  // The handover serves one load only, so a further refresh asks the platform again for either
  // person.
  await onHost.refreshEspaces();
  expect(countBootstraps()).toBe(loads + 1);
});

test("a choice that can't be remembered blocks nothing, and holds while the page lives", async () => {
  // Browsers throw this error when access to storage is blocked, even for a read.
  const deny = () => {
    throw new DOMException("Refusé", "SecurityError");
  };
  vi.stubGlobal("localStorage", { getItem: deny, setItem: deny, removeItem: deny });
  const selection = createEspaceSelection(7, createQueryClient());
  await selection.refreshEspaces();
  await selection.selectEspace(14);
  // This load chooses afresh among two active workspaces, so 14 can only win if the choice is also
  // kept outside the storage.
  await selection.refreshEspaces();
  expect(selection.get().bootstrap).toEqual(bootstrapOf(14));
});
