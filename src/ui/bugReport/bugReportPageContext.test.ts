import { expect, test } from "vitest";
import { bugReportCodeModule } from "./bugReportPageContext";

test.each([
  ["/crm/pipeline", "crm"],
  ["/espace/CRM/12", "crm"],
  ["/espace/ventes", "core"],
  ["/comptes/profil", "core"],
  ["/inscriptions", "inscription"],
  ["/espace", "core"],
])("the page %s belongs to %s", (path, codeModule) => expect(bugReportCodeModule(path)).toBe(codeModule));
