/*
 * Gathers the accounting module's route groups and its demonstration data into the one object that
 * describes the area to the platform. It holds no logic: each group defines its own paths and
 * scopes, and each demo fills its own part of the books.
 */
import type { PlatformArea } from "@platform/core/area";
import { bookRoutes } from "./books/bookRoutes";
import { booksDemo } from "./books/books.demo";
import { entryRoutes } from "./books/entryRoutes";
import { cashRegisterRoutes } from "./caisses/cashRegisterRoutes";
import { cashRegistersDemo } from "./caisses/cashRegisters.demo";
import { accountRoutes } from "./comptes/accountRoutes";
import { periodRoutes } from "./exercices/periodRoutes";
import { accountingAssetRoutes } from "./immobilisations/assetRoutes";
import { journalRoutes } from "./journaux/journalRoutes";
import { chartModelRoutes } from "./parametres/chartModelRoutes";
import { postingRuleRoutes } from "./parametres/postingRuleRoutes";
import { postingRulesDemo } from "./parametres/postingRules.demo";
import { accountingSettingsRoutes } from "./parametres/settingsRoutes";
import { analyticRoutes } from "./pilotage/analytics";
import { budgetRoutes } from "./pilotage/budgets";
import { closingRoutes } from "./pilotage/closing";
import { accountingDashboard } from "./pilotage/dashboard";
import { pilotageDemo } from "./pilotage/pilotage.demo";
import { reportRoutes } from "./pilotage/reportRoutes";
import { taxRoutes } from "./taxes/taxRoutes";
import { accountingPartnerRoutes } from "./tiers/partnerRoutes";

/**
 * `booksDemo` stands first among the demo data. It initializes the books, enables the capabilities
 * and creates the analytic sites, so demo data that builds on these belongs after it.
 */
export const comptabilite: PlatformArea = {
  routes: [
    bookRoutes,
    entryRoutes,
    journalRoutes,
    accountRoutes,
    periodRoutes,
    accountingPartnerRoutes,
    taxRoutes,
    cashRegisterRoutes,
    accountingAssetRoutes,
    accountingDashboard,
    analyticRoutes,
    budgetRoutes,
    closingRoutes,
    reportRoutes,
    accountingSettingsRoutes,
    chartModelRoutes,
    postingRuleRoutes,
  ],
  demoData: [booksDemo, cashRegistersDemo, pilotageDemo, postingRulesDemo],
};
