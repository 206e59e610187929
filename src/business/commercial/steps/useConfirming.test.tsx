/*
 * Checks that confirming a quote from outside its form doesn't overtake what was typed in it. The
 * tests stub the platform, render a confirm button, leave something unsaved in the same quote, and
 * then look for a request to the confirm path. The editor and the hook find each other through a
 * document name, so kind, owner and id must agree on both sides. Open editors and unsaved copies
 * live outside the components, hence the cleanup after each test.
 */
import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { hanta } from "@tests/helpers/components/testPerson";
import { Activity, useState } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { findUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { forgetDocuments } from "@/core/session/openDocuments";
import { unsavedCopies } from "@/core/session/unsavedCopies";
import { Button } from "@/ui/buttons/Button";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { nameDocument } from "@/ui/form/autosave/createWorkingCopy";
import { FieldTextsProvider } from "@/ui/form/texts/useFieldText";
import { NumberInput } from "@/ui/inputs/NumberInput";
import { createDocumentEditor } from "../form/createDocumentEditor";
import { documentEditors } from "../form/documentEditors";
import type { SalesDocument } from "../records/salesDocument";
import { ventesApi } from "../ventesApi";
import { useConfirming } from "./useConfirming";

/**
 * A draft is editable, so the step saves its open editor before it reads the quote again.
 */
const quote: SalesDocument = {
  ...{ id: 7, number: null, documentType: "quote", status: "draft", orderDate: "2026-03-01", validUntil: null },
  ...{ partnerId: 3, partnerName: "Fara", partnerCompany: null, partnerEmail: null, partnerPhone: null },
  ...{ notes: "", currency: "MGA", subtotal: 200, discountTotal: 0, taxTotal: 0, total: 200 },
  lines: [
    {
      ...{ id: 1, uid: "pose", articleId: null, description: "Pose", quantity: 2, unitPrice: 100 },
      ...{ discountRate: 0, taxRate: 0, taxId: null, total: 200 },
    },
  ],
};

/**
 * Judges by the requests sent, not by the screen: a refused step must not have reached the
 * platform at all.
 */
const isConfirmed = (requests: Request[]) => requests.map(pathOf).some((path) => path.endsWith("/confirm"));

const ConfirmButton = ({ id = quote.id }) => {
  const { run } = useConfirming();
  return (
    <button type="button" onClick={() => run({ ...quote, id })}>
      Confirmer
    </button>
  );
};

/**
 * Has to match the owner that the hook takes from the rendered workspace. With another one the
 * hook would find neither the editor nor the copy, and would confirm without saving.
 */
const owner = `${hanta.utilisateurId}:1`;
/**
 * Starts as a function that does nothing, so the cleanup also works after a test that opened no
 * editor.
 */
let leaveQuote = () => {};
afterEach(() => {
  leaveQuote();
  forgetDocuments(hanta.utilisateurId);
});

/**
 * Does what a pane does: registers the editor under its name, shows it and loads the quote. Tests
 * edit only after the load, so that there is a loaded quote to change.
 */
const openQuote = async () => {
  const editor = documentEditors.open(nameDocument({ kind: "ventes", owner, id: 7 }), () =>
    createDocumentEditor({ module: "ventes", owner, espaceId: 1, currency: "MGA", today: "2026-03-01", toOpen: 7 }),
  );
  // Keeps the way out for the cleanup. Where show returns none, the previous function stays.
  leaveQuote = documentEditors.show(editor, () => {}) ?? leaveQuote;
  await editor.load();
  return editor;
};

test("a quote isn't confirmed from the list while what was typed in it can't be saved", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  // Lets one edit be refused first and saved later, without a second stub.
  let isRefused = true;
  const requests = stubPlatform(({ method }) =>
    method === "PUT" && isRefused ? refusal(400, "invalidPayload") : success(quote),
  );
  await renderInEspace(<ConfirmButton />);
  const editor = await openQuote();
  editor.edit(() => ({ notes: "Livrer mardi" }));

  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect.element(page.getByText("Les dernières modifications de ce document")).toBeVisible();
  expect(isConfirmed(requests)).toBe(false);

  // The edit is still in the editor after the refusal, so pressing again is enough to save it and
  // go on.
  isRefused = false;
  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect.poll(() => isConfirmed(requests)).toBe(true);
  // Reads are left out because the step reads the quote between saving and confirming. Only the
  // last two writes count, as refused saves come before them: the text must be stored first, then
  // the quote confirmed.
  const writes = requests.filter(({ method }) => method !== "GET");
  expect(writes.slice(-2).map(({ method }) => method)).toEqual(["PUT", "POST"]);
});

test("nor is one whose window was closed before its save", async () => {
  const requests = stubPlatform(() => success({ ...quote, id: 8 }));
  // No editor is open for quote 8, so the hook looks for unsaved text instead. The key names
  // another window, "closed", and an empty copy is enough: that it exists is what refuses the
  // step.
  unsavedCopies.write(unsavedCopies.keyFor(nameDocument({ kind: "ventes", owner, id: 8 }), "closed"), {});
  await renderInEspace(<ConfirmButton id={8} />);
  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect.element(page.getByText("Les dernières modifications de ce document")).toBeVisible();
  expect(isConfirmed(requests)).toBe(false);
});

/**
 * Passes the data on display to run, so the step compares the stored quote with what the person
 * sees. The query key starts with "ventes", the part that the step refreshes after a refusal.
 */
const Preview = () => {
  const { data } = useEspaceQuery(["ventes", "apercu"], () => ventesApi.order(7));
  const { run } = useConfirming();
  return (
    data && (
      <button type="button" onClick={() => run(data)}>
        Confirmer : {data.notes}
      </button>
    )
  );
};

test("what is being typed beside a preview is shown there before it is confirmed", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  // Stands for the platform's record: a save changes its notes, and later reads return them.
  const stored = { ...quote, notes: "Lundi" };
  const requests = stubPlatform(async (request) => {
    if (request.method === "PUT") stored.notes = (await request.json()).notes;
    return success(stored);
  });
  await renderInEspace(<Preview />);
  const editor = await openQuote();
  await expect.element(page.getByRole("button", { name: "Confirmer : Lundi" })).toBeVisible();
  editor.edit(() => ({ notes: "Mardi" }));
  // This press saves "Mardi" and reads it back. It differs from the "Lundi" that was passed in, so
  // the step refuses and refreshes, which gives the button its new name.
  await page.getByRole("button", { name: "Confirmer : Lundi" }).click();
  await expect.element(page.getByText("Ce document vient de changer.")).toBeVisible();
  expect(isConfirmed(requests)).toBe(false);
  // What is shown and what is stored now agree, so the second press goes through.
  await page.getByRole("button", { name: "Confirmer : Mardi" }).click();
  await expect.poll(() => isConfirmed(requests)).toBe(true);
});

type Editor = ReturnType<typeof createDocumentEditor>;

/**
 * Gives the field the editor's own texts, so that what was typed outlasts the field and the editor
 * can refuse to save it. The number is fixed and its change ignored: this is about the text alone.
 */
const PriceForm = ({ editor }: { editor: Editor }) => (
  <FieldTextsProvider texts={editor.texts}>
    <NumberInput label="Prix" name="price" value={25000} onChange={() => {}} />
  </FieldTextsProvider>
);

/** A pane that keeps the quote while it shows the list. */
const Pane = ({ editor }: { editor: Editor }) => {
  // A hidden Activity keeps the state of the form but cleans up its effects, as if the field had
  // been left. That is the case to test: an unclear text with no visible field to report it.
  const [isListShown, showList] = useState(false);
  return (
    <>
      <Activity mode={isListShown ? "hidden" : "visible"}>
        <PriceForm editor={editor} />
      </Activity>
      {isListShown && <ConfirmButton />}
      <Button onClick={() => showList(!isListShown)}>{isListShown ? "Devis" : "Liste"}</Button>
    </>
  );
};

test("a quote that its pane has left with an unclear text isn't confirmed until somebody mends it", async () => {
  const requests = stubPlatform(() => success(quote));
  const editor = await openQuote();
  await renderInEspace(<Pane editor={editor} />);
  // The groups 1, 60 and 000 don't form a number, so the field has a text but no clear value to
  // save.
  await page.getByLabelText("Prix").fill("1.60.000");
  await page.getByRole("button", { name: "Liste" }).click();
  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect.element(page.getByText("Les dernières modifications de ce document")).toBeVisible();
  expect(isConfirmed(requests)).toBe(false);
  // The window asks before it ends, and the text with it.
  expect(findUnsavedWork(() => true)).toHaveLength(1);

  await page.getByRole("button", { name: "Devis" }).click();
  await expect.element(page.getByLabelText("Prix")).toHaveValue("1.60.000");
  // A clear number replaces the text, so nothing holds up the save any more.
  await page.getByLabelText("Prix").fill("25000");
  await page.getByRole("button", { name: "Liste" }).click();
  await page.getByRole("button", { name: "Confirmer" }).click();
  await expect.poll(() => isConfirmed(requests)).toBe(true);
});
