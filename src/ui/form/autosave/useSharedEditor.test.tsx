import { Activity } from "react";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { createStore, useStore } from "@/core/session/createStore";
import { createAutosave } from "./createAutosave";
import { createSharedEditors } from "./createSharedEditors";
import { useSharedEditor } from "./useSharedEditor";

const stored: string[] = [];

const createEditor = (openedId: number | null) => {
  const store = createStore<{ id: number | null; text: string }>({ id: openedId, text: "" });
  const change = (changes: object) => store.set({ ...store.get(), ...changes });
  const autosave = createAutosave({
    kind: "note",
    owner: "12:3",
    getId: () => store.get().id,
    getContent: () => ({ text: store.get().text }),
    setContent: change,
    create: async ({ text }) => ({ id: stored.push(text) - 1 }),
    setCreated: change,
    read: async () => ({ content: { text: stored[store.get().id ?? -1] ?? "" }, version: undefined }),
    update: async ({ text }) => {
      stored[store.get().id ?? -1] = text;
      return undefined;
    },
  });
  const type = (text: string) => {
    change({ text });
    autosave.change();
  };
  return { store, autosave, type, load: async () => void (await autosave.load("")) };
};

const editors = createSharedEditors<ReturnType<typeof createEditor>>();

const Note = ({ label, id }: { label: string; id: number | null }) => {
  const { editor } = useSharedEditor(editors, { kind: "note", owner: "12:3", id }, () => createEditor(id));
  const { text } = useStore(editor.store);
  return <textarea aria-label={label} value={text} onChange={({ target }) => editor.type(target.value)} />;
};

test("a new document that was opened beside while its page was hidden stays one", async () => {
  const panes = (mode: "visible" | "hidden", isBeside: boolean) => (
    <>
      <Activity mode={mode}>
        <Note label="Gauche" id={null} />
      </Activity>
      {isBeside && <Note label="Droite" id={0} />}
    </>
  );
  const { rerender } = await render(panes("visible", false));
  const left = page.getByLabelText("Gauche");
  await left.fill("Riz");
  await expect.poll(() => stored).toEqual(["Riz"]);
  await rerender(panes("hidden", false));
  await rerender(panes("hidden", true));
  await expect.element(page.getByLabelText("Droite")).toHaveValue("Riz");
  await rerender(panes("visible", true));
  await expect.element(left).toHaveValue("Riz");
  await left.fill("Riz rouge");
  await expect.element(page.getByLabelText("Droite")).toHaveValue("Riz rouge");
  await expect.poll(() => stored).toEqual(["Riz rouge"]);
});
