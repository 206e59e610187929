/*
 * Fills the demo grocery's workspace with goals placed around the current month, so that the demo
 * has past, present and coming ones whenever it is loaded.
 */
import { espaces } from "@platform/core/accounts";
import type { DemoData } from "@platform/core/area";
import { monthsIn } from "@platform/core/calendar/months";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { now } from "@platform/core/time";
import { addMonths } from "@/core/values/addMonths";
import { saveGoal } from "./goals";

/**
 * A null assignee stands for the whole team. Loaded in March, -2 gives January and 1 gives April.
 */
const targets: [monthsFromNow: number, assigneA: number | null, targetAmount: number][] = [
  [-2, null, 6_000_000],
  [-1, null, 6_000_000],
  [0, null, 8_000_000],
  [0, demo.hanta, 5_000_000],
  [0, demo.noro, 2_500_000],
  [1, null, 9_000_000],
];

export const crmGoalsDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  const thisMonth = monthsIn(store(espaces).require(demo.epicerie).fuseauHoraire)(now());
  // A null revision asks for a creation, so a month and assignee listed twice in targets would be
  // refused.
  for (const [offset, assigneA, targetAmount] of targets)
    saveGoal(own, { period: addMonths(thisMonth, offset), assigneA, targetAmount, revision: null });
};
