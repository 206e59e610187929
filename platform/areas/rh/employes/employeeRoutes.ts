/*
 * Serves the staff records of one workspace: the list, a single record, creation and change.
 * Reading and managing ask for separate rights. Both writes parse the body before anything is
 * stored and announce the change after the write, so an input that is refused announces nothing.
 */
import type { Area } from "@platform/core/area";
import { moduleScope } from "@platform/core/scopes";
import { parseInput } from "@/core/records/inputs";
import { type RhEmployee, rhEmployeeInput } from "@/modules/rh/records/employee";
import { announceChange } from "../announceChange";
import { createEmployee, employees, type StoredEmployee, updateEmployee } from "./employees";

const mayRead = moduleScope("rh", "rh.employees.read");
const mayManage = moduleScope("rh", "rh.employees.manage");
const notFound = "Cet employé n’existe pas.";

export const employeeRoutes: Area = ({ get, post }) => {
  // The French collation keeps “é” next to “e”, where a plain comparison of strings would put it
  // after “z”.
  get("/api/rh/employees", mayRead, ({ own }) =>
    own(employees)
      .all()
      .sort((one, other) => one.fullName.localeCompare(other.fullName, "fr"))
      .map(toEmployee),
  );

  get("/api/rh/employees/:id", mayRead, ({ own, params }) => toEmployee(own(employees).require(params.id, notFound)));

  post("/api/rh/employees", mayManage, (context) => {
    const { id } = createEmployee(context.own, parseInput(rhEmployeeInput, context.body));
    announceChange(context);
    return { id };
  });

  post("/api/rh/employees/:id", mayManage, (context) => {
    const { own, params, body } = context;
    updateEmployee(own, own(employees).require(params.id, notFound), parseInput(rhEmployeeInput, body));
    announceChange(context);
  });
};

/**
 * Drops the workspace’s id, which the record sent to the client does not have.
 */
const toEmployee = ({ espaceId, ...employee }: StoredEmployee): RhEmployee => employee;
