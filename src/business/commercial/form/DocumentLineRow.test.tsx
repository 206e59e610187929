import { heldAnswer } from "@tests/helpers/components/heldAnswer";
import { stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { useState } from "react";
import { expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { readColumnPreferences } from "../lines/columnPreferences";
import type { DocumentContent } from "../lines/drafts";
import { createEmptyLine } from "../lines/formLines";
import { DocumentLineRow } from "./DocumentLineRow";

const rice = { id: 7, name: "Riz 123", reference: "R1", articleType: "stockable", active: true, salePrice: 2500 };
const noTaxes = { all: [], active: [], defaultId: null, areLoaded: true, areMissing: false };
const taxes = { ...noTaxes, whenLoaded: async () => noTaxes };
const columns = readColumnPreferences("ventes");

const Lines = () => {
  const [content, setContent] = useState<DocumentContent>({
    ...{ partnerId: null, documentDate: "2027-01-04", validUntil: "", notes: "" },
    lines: [createEmptyLine()],
  });
  return content.lines.map((line) => (
    <DocumentLineRow
      key={line.uid}
      {...{ module: "ventes", line, columns, taxes, currency: "MGA" }}
      ratedTaxes={[]}
      edit={(change) => setContent((current) => ({ ...current, ...change(current) }))}
      isLocked={false}
      isOnlyLine
      isDescriptionMissing={false}
      showError={() => expect.fail()}
    />
  ));
};

const article = page.getByRole("combobox", { name: "Produit ou service" });
const unitPrice = page.getByRole("textbox", { name: "Prix unitaire" });

test.each([
  ["nothing", [], "2500"],
  ["0", ["0"], "0"],
  ["2350", ["2", "3", "5", "0"], "2350"],
  ["over an emptied field", ["{Backspace}", "7"], "7"],
])("whenever the price of the catalogue comes, what is typed holds: %s", async (_, keys, price) => {
  for (const arrival of [...keys, "leaving", "the end"].keys()) {
    const found = heldAnswer(success([rice]));
    stubPlatform(found.answer);
    const { unmount } = await renderInEspace(<Lines />);
    await article.fill(rice.name);
    await userEvent.keyboard("{Tab}{Tab}{Tab}");
    for (const [index, key] of [...keys, "{Tab}", ""].entries()) {
      if (index === arrival) {
        found.release();
        await expect.element(article).toHaveValue("R1 — Riz 123");
      }
      if (key) await userEvent.keyboard(key);
    }
    await expect.element(unitPrice).toHaveValue(price);
    await unmount();
  }
});
