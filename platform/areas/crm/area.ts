import type { PlatformArea } from "@platform/core/area";
import { automationRuleRoutes } from "./capture/automationRules";
import { captureDemo } from "./capture/capture.demo";
import { captureFormRoutes } from "./capture/captureForms";
import { publicFormRoutes } from "./capture/publicForm";
import { contactImport } from "./contacts/contactImport";
import { contactRoutes } from "./contacts/contacts";
import { crmContactsDemo } from "./contacts/contacts.demo";
import { customFieldRoutes } from "./contacts/customFields";
import { interlocutorRoutes } from "./contacts/interlocutors";
import { memberRoutes } from "./members";
import { dashboardRoutes } from "./pilotage/dashboard";
import { exportRoutes } from "./pilotage/exports";
import { goalRoutes } from "./pilotage/goals";
import { crmGoalsDemo } from "./pilotage/goals.demo";
import { reportRoutes } from "./pilotage/reports";
import { activityRoutes } from "./suivi/activities";
import { opportunityRoutes } from "./suivi/opportunities";
import { pipelineRoutes } from "./suivi/pipelines";
import { suiviDemo } from "./suivi/suivi.demo";

/** Contacts, deals and their follow-up. */
export const crm: PlatformArea = {
  routes: [
    memberRoutes,
    contactRoutes,
    interlocutorRoutes,
    customFieldRoutes,
    contactImport,
    pipelineRoutes,
    opportunityRoutes,
    activityRoutes,
    captureFormRoutes,
    publicFormRoutes,
    automationRuleRoutes,
    dashboardRoutes,
    goalRoutes,
    reportRoutes,
    exportRoutes,
  ],
  demoData: [crmContactsDemo, suiviDemo, captureDemo, crmGoalsDemo],
};
