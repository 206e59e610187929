/*
 * Gives the demo workspace one capture form and two automation rules. The form assigns its leads
 * to one fixed member. Only the rule for new leads is active: it plans a follow-up after 1440
 * minutes, one day, while the rule for deals is listed but plans nothing.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { addAutomationRule } from "./automationRules";
import { addCaptureForm } from "./captureForms";

/** Listed after the demo’s contacts and deals, which bring their own follow-ups. */
export const captureDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  addCaptureForm(own, { name: "Demande de tarif professionnel", assignment: "fixed", fixedAssigneeId: demo.noro });
  addAutomationRule(own, {
    event: "lead_created",
    title: "Rappeler ce nouveau prospect",
    delayMinutes: 1440,
    active: true,
  });
  addAutomationRule(own, {
    event: "opportunity_created",
    title: "Préparer une proposition chiffrée",
    delayMinutes: 2880,
    active: false,
  });
};
