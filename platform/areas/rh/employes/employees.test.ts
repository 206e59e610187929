/*
 * Runs the staff routes against a test platform, through the client that the screens use. The
 * tests cover a record’s creation and change, the event that tells other screens, the inputs that
 * are refused, and the roles that are kept out. They lean on the demo data: its accounts, its
 * employees and who is linked to whom.
 */
import { demo } from "@platform/core/demo";
import { nextEvent, startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { rhApi } from "@/modules/rh/rhApi";
import { employees } from "./employees";

/**
 * A form sends empty text for what is left blank. The first test expects `email` and `endedOn` to
 * come back as null, and `phone` to stay empty text.
 */
const lova = {
  fullName: "Lova Rasoa",
  email: "",
  phone: "",
  jobTitle: "Vendeuse",
  department: "Boutique",
  startedOn: "2026-01-05",
  endedOn: "",
  utilisateurId: null,
};

test("an employee is recorded and changed, and the workspace’s screens hear of it", async () => {
  const platform = await startTestPlatform();
  const socket = await platform.become("hanta").connect();
  // The socket enters the workspace first, since the event is meant for that workspace’s screens.
  await socket.emitWithAck("espace:change", { espaceId: demo.epicerie });
  // Listening starts before the write; otherwise the event could pass before anybody waits for it.
  const changed = nextEvent(socket, "rh:recruitmentChanged");
  const { id } = await rhApi.createEmployee({ ...lova }, crypto.randomUUID());
  expect(await changed).toEqual({ espaceId: demo.epicerie });
  expect(await rhApi.employee(id)).toEqual({ ...lova, id, email: null, endedOn: null, applicationId: null });

  // Ending on the first day is allowed. The table below has the other side of that limit, one day
  // earlier.
  await rhApi.updateEmployee(id, { ...lova, endedOn: "2026-01-05" });
  expect(await rhApi.employees()).toContainEqual(expect.objectContaining({ id, endedOn: "2026-01-05" }));
});

// Each fault replaces one field of a valid record, so the sentence that comes back can be put down
// to that field.
test.each([
  [{ endedOn: "2026-01-04" }, "La date de fin ne peut pas précéder"],
  [{ email: "lova" }, "adresse e-mail valide"],
  [{ utilisateurId: demo.solo }, "membre actif"],
  [{ utilisateurId: demo.mamy }, "déjà lié au dossier de Mamy Andria"],
])("an employee with %j is refused", async (fault, sentence) => {
  (await startTestPlatform()).become("hanta");
  await expect(rhApi.createEmployee({ ...lova, ...fault }, crypto.randomUUID())).rejects.toThrow(sentence);
});

test("nobody reads or manages more of the staff than their role allows", async () => {
  const { signIn, own } = await startTestPlatform();
  // A real id, so that a refusal comes from the role and not from a record that does not exist.
  const { id } = own()(employees).all()[0] ?? expect.fail("No employee");
  const protectedRoutes = [
    "GET /api/rh/employees",
    `GET /api/rh/employees/${id}`,
    "GET /api/rh/contracts",
    "GET /api/rh/leaves",
    "GET /api/rh/evaluations",
    "GET /api/rh/payrolls",
    "GET /api/rh/payrolls/1",
    "POST /api/rh/employees",
    `POST /api/rh/employees/${id}`,
    "POST /api/rh/contracts",
    "POST /api/rh/leaves/1/decision",
    "POST /api/rh/evaluations",
    "POST /api/rh/payrolls",
    "POST /api/rh/payrolls/1",
    "POST /api/rh/payrolls/4/close",
  ];
  // Three logins on 15 routes make 45 requests. The soft expectation goes on after a failure and
  // names the login and route. The posts carry no body, so the 403 must come before any check of
  // the input.
  for (const login of ["mamy", "tiana", "solo"] as const)
    for (const route of protectedRoutes)
      expect.soft((await signIn(login).send(route)).status, `${login}: ${route}`).toBe(403);
  // One role that does get in shows that the route does not simply refuse everybody.
  expect((await signIn("noro").send("GET /api/rh/payrolls")).status).toBe(200);

  const ownLeave = await signIn("mamy").call("GET /api/rh/my-leaves");
  // The set folds several leaves of one person into one name; an empty list would fail too.
  expect(new Set(ownLeave.map(({ employeeName }: { employeeName: string }) => employeeName))).toEqual(
    new Set(["Mamy Andria"]),
  );
});
