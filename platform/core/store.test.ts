import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import type { DemoData } from "./area";
import { addDemoData, OutdatedDataError } from "./demoData";
import { nextNumber } from "./numbering";
import { ownedBy } from "./own";
import { collection, openStore } from "./store";

const notes = collection<{ noteId: number; tags: string[] }>()("notes", "noteId");
const orders = collection<{ orderId: number; espaceId: number; label: string }>()("orders", "orderId");

const fail = () => {
  throw new Error("failed");
};

const temporaryFile = () => {
  const folder = mkdtempSync(join(tmpdir(), "store-"));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return join(folder, "data.sqlite");
};

test("a failed inner transaction undoes its own writes and callbacks only, in memory as in the file", () => {
  const file = temporaryFile();
  const store = openStore(file);
  const [kept, dropped] = [vi.fn(), vi.fn()];
  store.transaction(() => {
    store.transaction(() => {
      store(notes).add({ tags: ["kept"] });
      store.afterCommit(kept);
    });
    const failing = () => {
      store(notes).remove(1);
      store(notes).add({ tags: ["dropped"] });
      store.afterCommit(dropped);
      fail();
    };
    expect(() => store.transaction(failing)).toThrow("failed");
    expect(kept).not.toHaveBeenCalled();
  });
  expect([kept.mock.calls.length, dropped.mock.calls.length]).toEqual([1, 0]);
  for (const reader of [store, openStore(file)]) expect(reader(notes).all()).toEqual([{ noteId: 1, tags: ["kept"] }]);
});

test.each([
  ["throws", fail, "failed"],
  ["returns a promise", async () => {}, "can't wait for a promise"],
])("a transaction that %s undoes its finished inner ones", (_how, end, message) => {
  const store = openStore(":memory:");
  const work = () => {
    store.transaction(() => store(notes).add({ tags: [] }));
    return end();
  };
  expect(() => store.transaction(work)).toThrow(message);
  expect(store(notes).all()).toEqual([]);
});

test("an id is never given twice, and a record changes only through the store", () => {
  const records = openStore(":memory:")(notes);
  const { tags } = records.add({ tags: [] });
  expect(() => records.add({ noteId: 1, tags: ["other"] })).toThrow("in use");
  expect(() => tags.push("other")).toThrow(TypeError);
  records.remove(1);
  expect(records.add({ tags: [] }).noteId).toBe(2);
});

test("a workspace can’t read, change, remove or give away records across its border", () => {
  const store = openStore(":memory:");
  const [mine, theirs] = [ownedBy(store, 1)(orders), ownedBy(store, 2)(orders)];
  const foreign = theirs.add({ label: "a" });
  expect([mine.all(), mine.where({ espaceId: 2 }), mine.get(1)]).toEqual([[], [], undefined]);
  for (const attempt of [() => mine.require("1"), () => mine.change(1, { label: "b" }), () => mine.remove(1)])
    expect(attempt).toThrow(expect.objectContaining({ status: 404 }));

  const smuggled = { label: "c", espaceId: 2 };
  mine.change(mine.add(smuggled).orderId, { ...smuggled, orderId: 1 });
  expect(theirs.all()).toEqual([foreign]);
});

test("numbers run for each workspace and series, without a gap after a failed write", () => {
  const store = openStore(":memory:");
  const own = ownedBy(store, 1);
  expect(nextNumber(own, "FAC")).toBe("FAC-0001");
  expect(() => store.transaction(() => nextNumber(own, "FAC") && fail())).toThrow("failed");
  const next = [nextNumber(own, "FAC"), nextNumber(own, "DEV"), nextNumber(ownedBy(store, 2), "FAC")];
  expect(next).toEqual(["FAC-0002", "DEV-0001", "FAC-0001"]);
});

test("an older data file gets the new demo data once, or is reported as outdated", () => {
  const firstDemo: DemoData = (store) => void store(notes).add({ tags: [] });
  const laterDemo: DemoData = (store) => void store(notes).add({ tags: [] });
  const store = openStore(":memory:");
  for (const demoData of [[firstDemo], [firstDemo, laterDemo], [firstDemo, laterDemo]]) addDemoData(store, demoData);
  expect(store(notes).all()).toHaveLength(2);
  expect(() => addDemoData(store, [fail])).toThrow(OutdatedDataError);

  const unversioned = openStore(":memory:");
  unversioned(collection<{ demoFillId: number; name: string }>()("demoFills", "demoFillId")).add({ name: "firstDemo" });
  expect(() => addDemoData(unversioned, [firstDemo])).toThrow(OutdatedDataError);
});
