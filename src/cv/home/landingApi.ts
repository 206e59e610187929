import * as v from "valibot";
import { requestPublicJson } from "@/core/api/apiClient";
import { read } from "@/core/api/requestInits";
import { recruitingCompany } from "@/modules/rh/records/rhPublication";
import { parsePublicStats } from "../records/publicStats";

/** The two routes of the landing page, which need no session. */
export const landingApi = Object.freeze({
  /** Without its figures the page still leads to the editors, where a visitor needs no server. */
  stats: async () =>
    parsePublicStats(await requestPublicJson("/api/tasmio/public/stats", { ...read, keepsPageShown: true })),
  /** A company whose offer can't be linked is left out. */
  recruitingCompanies: async () => {
    const answer = await requestPublicJson("/api/rh/recruitment/recruiting-companies", read);
    if (!Array.isArray(answer)) throw new Error("Liste des recruteurs invalide.");
    return answer.filter((company) => v.is(recruitingCompany, company));
  },
});
