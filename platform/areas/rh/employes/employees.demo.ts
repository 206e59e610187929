/*
 * Fills the demo grocery with eight employees and gives each a contract. Dates are written as
 * numbers of days before today, so the demo keeps the same ages whenever it is built. Each person
 * is stored first, because the contract needs the new employee’s id, and both records then share
 * the same first and last day.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo } from "@platform/core/time";
import type { RhEmployeeInput } from "@/modules/rh/records/employee";
import { addContract } from "../suivi/contracts";
import { createEmployee } from "./employees";

/**
 * The ages and the pay are not fields of an employee: the loop below takes them out and turns them
 * into dates and a contract.
 */
type DemoEmployee = Pick<RhEmployeeInput, "fullName" | "phone" | "jobTitle" | "department"> & {
  startedDaysAgo: number;
  endedDaysAgo?: number;
  /** A month’s. */
  pay: number;
} & Partial<Pick<RhEmployeeInput, "email" | "utilisateurId">>;

/**
 * The first three are linked to accounts of the demo, which other tests rely on. One person has
 * left, so that the list also shows an ended contract.
 */
const staff: DemoEmployee[] = [
  {
    fullName: "Noro Razafy",
    email: "noro@brevantil.test",
    phone: "+261341200044",
    jobTitle: "Gérante",
    department: "Direction",
    startedDaysAgo: 1100,
    pay: 900_000,
    utilisateurId: demo.noro,
  },
  {
    fullName: "Tiana Rabe",
    email: "tiana@brevantil.test",
    phone: "+261331200022",
    jobTitle: "Comptable",
    department: "Direction",
    startedDaysAgo: 820,
    pay: 750_000,
    utilisateurId: demo.tiana,
  },
  {
    fullName: "Mamy Andria",
    email: "mamy@brevantil.test",
    phone: "+261321200033",
    jobTitle: "Vendeur",
    department: "Boutique",
    startedDaysAgo: 640,
    pay: 380_000,
    utilisateurId: demo.mamy,
  },
  {
    fullName: "Bodo Ralambo",
    phone: "+261341200061",
    jobTitle: "Caissière",
    department: "Boutique",
    startedDaysAgo: 910,
    pay: 400_000,
  },
  {
    fullName: "Rivo Andrianina",
    phone: "+261331200062",
    jobTitle: "Caissier",
    department: "Boutique",
    startedDaysAgo: 210,
    pay: 350_000,
  },
  {
    fullName: "Haja Rakotozafy",
    phone: "+261321200063",
    jobTitle: "Magasinier",
    department: "Entrepôt",
    startedDaysAgo: 730,
    pay: 420_000,
  },
  {
    fullName: "Fara Rasoanaivo",
    email: "fara.rasoanaivo@example.mg",
    phone: "+261341200064",
    jobTitle: "Responsable des achats",
    department: "Entrepôt",
    startedDaysAgo: 480,
    pay: 620_000,
  },
  {
    fullName: "Zo Randrianasolo",
    phone: "+261331200065",
    jobTitle: "Livreur",
    department: "Entrepôt",
    startedDaysAgo: 400,
    endedDaysAgo: 130,
    pay: 360_000,
  },
];

/** The grocery’s staff, each with a contract. */
export const employeesDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  for (const { startedDaysAgo, endedDaysAgo, pay, ...person } of staff) {
    // The first ten characters are the day: “2026-01-05T08:00:00.000Z” would give “2026-01-05”.
    const startsOn = daysAgo(startedDaysAgo).slice(0, 10);
    // Without an end the date is null, which also makes the contract a “CDI” below. The one who
    // left after 400 − 130 = 270 days gets a “CDD”.
    const endsOn = endedDaysAgo ? daysAgo(endedDaysAgo).slice(0, 10) : null;
    // Spread before the person, so that these nulls hold just where the entry leaves the field
    // out.
    const unknown = { email: null, utilisateurId: null };
    // An entry with `utilisateurId` passes the same check as a form does, so the grocery’s active
    // members must be in the store before this runs.
    const employee = createEmployee(own, { ...unknown, ...person, startedOn: startsOn, endedOn: endsOn });
    addContract(own, {
      employeeId: employee.id,
      title: endsOn ? "CDD de remplacement" : "CDI",
      startsOn,
      endsOn,
      remuneration: String(pay),
      notes: "Salaire brut mensuel, 40 heures par semaine.",
    });
  }
};
