/*
 * Checks which telephone number is stored when a spreadsheet cell holds it as a number, with a
 * display format or as text. Each case sets the country of the workspace's main place, imports a
 * workbook with one contact, then reads the stored partner.
 */
import { type TestCell, workbookOf } from "@tests/helpers/files/spreadsheets";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { crmApi } from "@/modules/crm/crmApi";
import { partners } from "../../business/partenaires/partnerRecords";
import { lieuRecords } from "../../workspace/lieux";

// A spreadsheet drops the leading zero of a number. In Madagascar 341122314 gets it back, while in
// Senegal 771234567 stays as it is.
test.each<[paysCode: string, TestCell, telephone: string]>([
  ["MG", 341122314, "0341122314"],
  ["MG", { t: "n", v: 341122314, z: "000 00 000 00" }, "034 11 223 14"],
  ["MG", 261341122314, "+261341122314"],
  // As our own exports write it.
  ["MG", "'+261341122314", "+261341122314"],
  ["SN", 771234567, "771234567"],
])("in %s the telephone cell %j is imported as %s", async (paysCode, cell, telephone) => {
  const platform = await startTestPlatform();
  platform.become("hanta");
  const own = platform.own();
  const { id } = own(lieuRecords).find({ principal: true }) ?? {};
  // Must come before the import, which reads the country when it creates its importer.
  own(lieuRecords).change(Number(id), { paysCode });

  const rows = [
    ["Nom", "Type", "Nature", "Téléphone"],
    ["Soa", "Client", "Particulier", cell],
  ];
  const { created = [] } = await crmApi.importPartners(new File([workbookOf(rows)], "clients.xlsx"), {}, true);
  expect(own(partners).get(created[0]?.id)?.telephone).toBe(telephone);
});
