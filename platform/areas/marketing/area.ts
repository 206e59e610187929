import type { PlatformArea } from "@platform/core/area";
import { audienceRoutes } from "./contacts/audiences";
import { contactRoutes } from "./contacts/contacts";
import { marketingContactsDemo } from "./contacts/contacts.demo";
import { partnerSyncRoutes } from "./contacts/partnerSync";
import { automationRoutes } from "./envois/automations";
import { campaignRoutes } from "./envois/campaigns";
import { marketingCampaignsDemo } from "./envois/campaigns.demo";
import { dashboardRoutes } from "./envois/dashboard";
import { emailLinkRoutes } from "./envois/emailLinks";
import { logRoutes } from "./envois/logs";
import { marketingScheduler } from "./envois/scheduler";
import { templateRoutes } from "./modeles/templates";
import { marketingTemplatesDemo } from "./modeles/templates.demo";

/** E-mail templates, contacts and their consent, and what is sent to them. */
export const marketing: PlatformArea = {
  routes: [
    templateRoutes,
    contactRoutes,
    partnerSyncRoutes,
    audienceRoutes,
    campaignRoutes,
    automationRoutes,
    logRoutes,
    emailLinkRoutes,
    dashboardRoutes,
    marketingScheduler,
  ],
  demoData: [marketingTemplatesDemo, marketingContactsDemo, marketingCampaignsDemo],
};
