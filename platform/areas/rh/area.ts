/*
 * Joins the parts of human resources into the one value that represents this area: the route
 * groups for offers, applications, employees, follow-up and payroll, and the demo data that goes
 * with them.
 */
import type { PlatformArea } from "@platform/core/area";
import { applicationRoutes } from "./candidatures/applicationRoutes";
import { applicationsDemo } from "./candidatures/applications.demo";
import { recruitmentRoutes } from "./candidatures/recruitmentRoutes";
import { employeeRoutes } from "./employes/employeeRoutes";
import { employeesDemo } from "./employes/employees.demo";
import { offerRoutes } from "./offres/offerRoutes";
import { offersDemo } from "./offres/offers.demo";
import { publicOffers } from "./offres/publicOffers";
import { payrollRoutes } from "./paie/payrollRoutes";
import { payrollsDemo } from "./paie/payrolls.demo";
import { contractRoutes } from "./suivi/contracts";
import { evaluationRoutes } from "./suivi/evaluations";
import { followUpDemo } from "./suivi/followUp.demo";
import { leaveRoutes } from "./suivi/leaves";

/**
 * In the demo data the offers stand before the applications, because each demo application looks
 * its offer up by title and stops with a refusal when there is none.
 */
export const rh: PlatformArea = {
  routes: [
    publicOffers,
    offerRoutes,
    applicationRoutes,
    recruitmentRoutes,
    employeeRoutes,
    contractRoutes,
    leaveRoutes,
    evaluationRoutes,
    payrollRoutes,
  ],
  demoData: [offersDemo, applicationsDemo, employeesDemo, followUpDemo, payrollsDemo],
};
