/*
 * Checks how an address and the state of a history entry combine into panes. `restore` wraps a
 * record in such a state and pairs it, unless told otherwise, with the address serialized from
 * `split`. In the rejected cases pane two keeps only `/espace/ventes/12`, since an address carries
 * a pane's current page and not the ones behind it.
 */
import { expect, test } from "vitest";
import { addressOf } from "./paneUrl";
import { restoreSplitState } from "./restoreSplitState";
import { paneAt, splitWith } from "./splitFixtures";
import { serializeSplitUrl } from "./splitUrl";

const split = splitWith({ two: paneAt("/espace/ventes", "/espace/ventes/12") });
const restore = (record: unknown, url = serializeSplitUrl(split)) =>
  restoreSplitState(addressOf(url), {
    applicationOrigin: "https://hanta.brevantil.test",
    brevantilSplitWorkspace: record,
  });

test("the pages behind the ones in sight come back with an entry of the history", () =>
  expect(restore(split)).toEqual(split));

test.each([
  ["of other panes", splitWith({ two: paneAt("/espace/rh") })],
  ["with a ratio that can't be", { ...split, ratio: 75 }],
  ["with a page outside the workspace", splitWith({ two: paneAt("/comptes/profil", "/espace/ventes/12") })],
  ["without panes", { ...split, panes: { one: split.panes.one } }],
  ["that is no record", "split"],
])("a record %s counts for nothing: the address decides", (_, record) =>
  expect(restore(record)?.panes.two.entries.map(({ url }) => url)).toEqual(["/espace/ventes/12"]),
);

// The marker value 2 lets the record decide without comparing it with the address. Its `right`
// becomes `two`, the plain `/crm` becomes `/espace/crm`, and the missing row ratio becomes 50.
test("the records of earlier versions are read", () => {
  const entries = ["/crm", "/espace/crm/12"];
  const panes = { left: { mode: "route", entries, index: 1 }, right: { mode: "chooser", entries: [], index: 0 } };
  const record = { enabled: true, active: "right", ratio: 40, maximized: null, panes };
  expect(restore(record, "/espace/crm/12?__brevantil_split=2")).toMatchObject({
    ...{ active: "two", layout: "columns", ratio: 40, rowRatio: 50 },
    panes: { one: { entries: [{ url: "/espace/crm" }, { url: "/espace/crm/12" }] }, three: { mode: "empty" } },
  });
});
