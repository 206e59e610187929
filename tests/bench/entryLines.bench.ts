import { accounts, journals } from "@platform/areas/comptabilite/books/collections";
import { addEntry } from "@platform/areas/comptabilite/books/entries";
import { todayOf } from "@platform/core/calendar/todayOf";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { newEntryDraft } from "@/modules/comptabilite/ecritures/model/entryDraft";
import { emptyEntryLine } from "@/modules/comptabilite/records/entry";
import { type Scenario, timeTyping } from "./scenario";

export default {
  name: "a key in an entry’s amount (the large one with 1,000 accounts)",
  unit: "lines",
  sizes: [2, 100],
  limit: 2,
  measure: async ({ platform, openInEspace }, size) => {
    const own = ownedBy(platform.store, demo.epicerie);
    const model = own(accounts).find({ code: "658" });
    const journal = own(journals).find({ code: "OD" });
    if (!model || !journal) throw new Error("The demo books lack the account 658 or the journal OD.");

    const { accountId, espaceId, ...account } = model;
    for (let count = own(accounts).all().length; count < size * 10; count += 1)
      own(accounts).add({ ...account, code: `658${count}` });
    const lines = Array.from({ length: size }, (_, index) => ({
      ...emptyEntryLine("MGA"),
      accountId,
      [index % 2 === 0 ? "debit" : "credit"]: 5,
    }));
    const { entryId } = addEntry(own, {
      ...newEntryDraft(journal.journalId, todayOf(own)),
      description: "Inventaire",
      lines,
    });

    const page = await openInEspace("hanta", `/espace/comptabilite/entries/${entryId}`);
    await page.getByText("658 — Charges diverses").first().waitFor();
    await page.getByLabel("Débit", { exact: true }).first().click();
    return timeTyping(page, "123456789");
  },
} satisfies Scenario;
