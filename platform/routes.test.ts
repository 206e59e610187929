import { type Login, startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test, vi } from "vitest";
import { moduleKeys } from "@/core/records/moduleKeys";
import { readers } from "./areas/mediatheques/lecteurs/readers";
import { createEspace } from "./areas/workspace/createEspace";
import { lieuRecords } from "./areas/workspace/lieux";
import { utilisateurs } from "./core/accounts";
import * as roles from "./core/auth/rolePermissions";
import { demo } from "./core/demo";
import { isModuleActive, moduleActivations } from "./core/modules";
import { publicScope } from "./core/scopes";

// Every declared route goes through these tests. Each one lists the routes that break its rule.

vi.setConfig({ testTimeout: 120_000 });

/** The workspace routes that ask for no permission. */
const openToAllMembers = [
  /^\w+ \/api\/ocr\//,
  /^GET \/espaces\/(contexte|bootstrap|position|permissions|integrations)$/,
  /^\w+ \/api\/messages\/communications\/(espace|assistant)/,
];

const withParams = (route: string, value: string | number) =>
  route.replace("/business-references/:module", "/business-references/inventaire").replace(/:\w+|\*/g, String(value));

/** A platform on which Hanta passes every scope, so that a request reaches its handler. */
const start = async () => {
  const platform = await startTestPlatform();
  platform.store(utilisateurs).change(demo.hanta, { systemRoles: ["systemAdmin"] });
  const own = platform.own();
  for (const codeModule of moduleKeys)
    if (!isModuleActive(own, codeModule)) own(moduleActivations).add({ codeModule, active: true });
  own(readers).add({ utilisateurId: demo.hanta, status: "active" });
  const routes = platform.routes.map(({ method, path, scope }) => ({ route: `${method} ${path}`, scope }));

  /** Found by their behaviour, whatever scope they use: they refuse a request that names no workspace. */
  const findEspaceRoutes = async () => {
    const found: string[] = [];
    for (const { route } of routes) {
      const answer = await platform.signIn("solo", null).send(withParams(route, 1));
      if ((await answer.text()).includes("Choisissez un espace pour continuer.")) found.push(route);
    }
    expect(found).toEqual(expect.arrayContaining(["GET /espaces/lieux", "POST /api/inventaire/depot"]));
    return found;
  };
  return { ...platform, routes, findEspaceRoutes };
};

test("without a session, only public routes answer", async () => {
  const { routes, openDevice } = await start();
  const faults: string[] = [];
  for (const { route } of routes.filter(({ scope }) => scope !== publicScope)) {
    const answer = await openDevice().call(withParams(route, 1), undefined, { "x-espace-id": String(demo.epicerie) });
    if (answer !== "401 authenticationRequired") faults.push(route);
  }
  expect(faults).toEqual([]);
});

test("a workspace route refuses a stranger, and a member without rights", async () => {
  const { findEspaceRoutes, signIn } = await start();
  const routes = await findEspaceRoutes();
  vi.spyOn(roles, "isGranted").mockReturnValue(false);
  const faults: string[] = [];
  for (const route of routes) {
    const isRefused = async (login: Login) => (await signIn(login).send(withParams(route, 1))).status === 403;
    if (!(await isRefused("solo"))) faults.push(`${route} answers a stranger`);
    if (openToAllMembers.some((open) => open.test(route))) continue;
    if (!(await isRefused("hanta"))) faults.push(`${route} asks for no permission`);
  }
  expect(faults).toEqual([]);
});

test("the owner of another workspace reaches none of the demo workspaces’ records", async () => {
  const { findEspaceRoutes, signIn, store, own } = await start();
  const lieuPrincipal = { ...own()(lieuRecords).require(demo.boutique), id: undefined, nom: "Kiosque" };
  const identity = { nom: "Kiosque", telephone: "+261341200055", fuseauHoraire: "UTC", devise: "MGA", lieuPrincipal };
  const { espace } = createEspace(store, demo.solo, identity, [...moduleKeys]);

  const faults: string[] = [];
  for (const route of await findEspaceRoutes()) {
    // The first record of each kind is a demo workspace's. No body is sent: a route looks its record up first.
    const answer = await signIn("solo", espace.espaceId).send(withParams(route, 1));
    const text = await answer.text();
    const takesId = /:(id|\w+Id)\b/.test(route);
    const showsForeignRecord = new RegExp(`"espaceId":(${demo.epicerie}|${demo.cafe})\\b`).test(text);
    if ((takesId && answer.status !== 404) || showsForeignRecord) faults.push(`${route}: ${answer.status}`);
  }
  expect(faults).toEqual([]);
});

const brokenForm = '--x\r\ncontent-disposition: form-data; name="file"; filename="a.png"\r\n\r\ncut';
const hostileValues = [{ toString: 1 }, [{ toString: 1 }], null, -1, "x"];

test("malformed input is refused with a 4xx, and never ends in a 500", async () => {
  const { routes, signIn } = await start();
  const faults: string[] = [];
  for (const { route } of routes) {
    const target = withParams(route, 1);
    // A new session each time: some routes end it.
    const send = async (expected: RegExp, path: string, body?: object | string, headers?: Record<string, string>) => {
      const answer = await signIn("hanta").send(path, body, headers);
      const text = await answer.text();
      if (!expected.test(String(answer.status))) faults.push(`${path} ${JSON.stringify(body)}: ${answer.status}`);
      return text;
    };
    const [refused, noCrash] = [/400/, /^[234]/];

    await send(refused, `${target}?search=a&search=b`);
    await send(noCrash, `${target}?offset=-1&limit=x&before=x&toString=1&__proto__=1`);
    if (target !== route)
      for (const id of ["abc", "1e999", "%E0", "__proto__"]) await send(noCrash, withParams(route, id));
    if (route.startsWith("GET ")) continue;

    for (const body of ["{", "null", '"texte"']) await send(refused, target, body);
    await send(refused, target, brokenForm, { "content-type": "multipart/form-data; boundary=x" });
    await send(noCrash, target, []);
    // The refusal of a body without fields names the fields that the route reads.
    const refusal = await send(noCrash, target, { toString: 1 });
    const fields = refusal.includes('"fieldErrors"') ? Object.keys(JSON.parse(refusal).error.fieldErrors) : [];
    for (const value of fields.length > 0 ? hostileValues : [])
      await send(noCrash, target, Object.fromEntries(fields.map((field) => [field, value])));
  }
  expect(faults).toEqual([]);
});
