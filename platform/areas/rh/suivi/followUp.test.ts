import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { rhApi } from "@/modules/rh/rhApi";
import { createEmployee, employees } from "../employes/employees";

const week = { startsOn: "2090-03-03", endsOn: "2090-03-07", reason: "Repos" };
const granted = {
  status: "approved",
  note: "Accordé",
  recordedStartsOn: "2090-03-04",
  recordedEndsOn: "2090-03-06",
} as const;

test("a member’s request is decided once, with the days that were granted", async () => {
  const { become } = await startTestPlatform();
  become("mamy");
  await rhApi.requestLeave(week, crypto.randomUUID());
  const findRequest = async () =>
    (await rhApi.myLeaves()).find(({ startsOn }) => startsOn === week.startsOn) ?? expect.fail("No request");
  const request = await findRequest();
  expect(request).toMatchObject({ ...week, employeeName: "Mamy Andria", status: "requested", recordedStartsOn: null });

  become("hanta");
  const upsideDown = { ...granted, recordedEndsOn: "2090-03-03" };
  await expect(rhApi.decideLeave(request.id, upsideDown)).rejects.toThrow("La date de fin ne peut pas précéder");
  await rhApi.decideLeave(request.id, granted);
  await expect(rhApi.decideLeave(request.id, granted)).rejects.toThrow("déjà été traitée");

  become("mamy");
  await rhApi.requestLeave({ ...week, startsOn: "2090-03-06", endsOn: "2090-03-09" }, crypto.randomUUID());
  become("hanta");
  const next = (await rhApi.leaves()).find(({ startsOn }) => startsOn === "2090-03-06") ?? expect.fail("No request");
  const overlapping = { ...granted, recordedStartsOn: "2090-03-06", recordedEndsOn: "2090-03-09" };
  await expect(rhApi.decideLeave(next.id, overlapping)).rejects.toThrow("du 4 mars 2090 au 6 mars 2090");
  await rhApi.decideLeave(next.id, { ...overlapping, recordedStartsOn: "2090-03-07" });

  become("mamy");
  const { note, ...period } = granted;
  expect(await findRequest()).toMatchObject({ ...period, decisionNote: note });
});

test("leave that ends before it starts, or of a member without an employee record, is refused", async () => {
  const { become } = await startTestPlatform();
  become("mamy");
  await expect(rhApi.requestLeave({ ...week, endsOn: "2090-03-02" }, crypto.randomUUID())).rejects.toMatchObject({
    fieldErrors: { endsOn: [expect.any(String)] },
  });
  become("hanta");
  await expect(rhApi.requestLeave(week, crypto.randomUUID())).rejects.toThrow("n’est lié à aucun dossier d’employé");
  expect(await rhApi.myLeaves()).toEqual([]);
});

test("a contract and an evaluation name an employee of the workspace", async () => {
  const { become, own, store } = await startTestPlatform();
  become("hanta");
  const { id: employeeId, fullName: employeeName } = own()(employees).all()[0] ?? expect.fail("No employee");
  const contract = { title: "CDD", startsOn: "2090-01-01", endsOn: "", remuneration: "450000.50", notes: "Mensuel" };
  const evaluation = { period: "2090", assessment: "Bien", objectives: "Continuer" };
  const createContract = () =>
    rhApi.createContract({ ...contract, remuneration: "0450000.50", employeeId }, crypto.randomUUID());
  await createContract();
  await expect(createContract()).rejects.toThrow("déjà enregistré");
  await rhApi.createEvaluation({ ...evaluation, employeeId }, crypto.randomUUID());
  expect((await rhApi.contracts())[0]).toMatchObject({ ...contract, endsOn: null, employeeName, currency: "MGA" });
  expect((await rhApi.evaluations())[0]).toMatchObject({ ...evaluation, employeeName });

  const { id, ...person } = own()(employees).require(employeeId);
  const stranger = createEmployee(ownedBy(store, demo.cafe), { ...person, utilisateurId: null });
  const refusal = "Choisissez un employé de votre espace.";
  await expect(rhApi.createContract({ ...contract, employeeId: stranger.id }, crypto.randomUUID())).rejects.toThrow(
    refusal,
  );
  await expect(rhApi.createEvaluation({ ...evaluation, employeeId: stranger.id }, crypto.randomUUID())).rejects.toThrow(
    refusal,
  );
});
