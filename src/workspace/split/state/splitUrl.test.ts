/*
 * Pins down the format of shared addresses by comparing exact strings, and checks how forgiving
 * the parser is. Opening an address and serializing the result must give the same string again,
 * because restoring a history entry compares panes through that string. Optional settings fall
 * back to usual values, while a missing or contradictory pane makes the parser return null.
 */
import { expect, test } from "vitest";
import { addressOf } from "./paneUrl";
import { paneAt, splitWith } from "./splitFixtures";
import { parseSplitUrl, serializeSplitUrl, stripSplitParams } from "./splitUrl";
import { chooserPane, emptyPane } from "./splitWorkspaceState";

/**
 * The path can stay the same throughout, since the parser reads the panes from the query alone.
 */
const parse = (query: string) => parseSplitUrl(addressOf(`/espace/crm?${query}`));

test.each([
  [
    "two pages",
    splitWith({ one: paneAt("/espace/crm/contacts?tri=nom"), two: paneAt("/espace/ventes") }),
    "/espace/crm/contacts?tri=nom&split=3&split-left=%2Fespace%2Fcrm%2Fcontacts%3Ftri%3Dnom&split-right=%2Fespace%2Fventes&split-empty=three&split-empty=four&split-active=one&split-layout=columns&split-ratio=50&split-row-ratio=50",
  ],
  [
    "a page and a choice",
    splitWith({}, { ratio: 43.25, maximized: "one" }),
    "/espace/crm?split=3&split-left=%2Fespace%2Fcrm&split-chooser=two&split-empty=three&split-empty=four&split-active=one&split-layout=columns&split-ratio=43.25&split-row-ratio=50&split-maximized=one",
  ],
  [
    "no page",
    splitWith({ one: emptyPane }),
    "/espace?split=3&split-empty=one&split-chooser=two&split-empty=three&split-empty=four&split-active=one&split-layout=columns&split-ratio=50&split-row-ratio=50",
  ],
])("%s can be shared as an address that opens the same panes", (_, split, url) => {
  // The exact string also pins the order of the parameters. The round trip compares addresses
  // rather than states, since the visits made by the fixtures differ from the parsed ones.
  expect(serializeSplitUrl(split)).toBe(url);
  const opened = parseSplitUrl(addressOf(url));
  expect(opened && serializeSplitUrl(opened)).toBe(url);
});

test("what is missing or unknown in an address takes its usual value", () => {
  const left = "split=3&split-left=/espace/crm/activites&split-right=/espace/ventes";
  expect(parse(left)).toMatchObject({
    ...{ active: "one", layout: "columns", ratio: 50, rowRatio: 50, maximized: null },
    panes: { one: { entries: [{ url: "/espace/crm/activites" }] }, three: emptyPane, four: emptyPane },
  });
  // A ratio of 95 ends at 70 and an empty one at 30, while `abc` below gives 50. An unknown layout
  // or maximized pane is replaced rather than making the address invalid.
  expect(
    parse(`${left}&split-ratio=95&split-row-ratio=&split-layout=diagonal&split-active=right&split-maximized=zz`),
  ).toMatchObject({ ratio: 70, rowRatio: 30, layout: "columns", active: "two", maximized: null });
  expect(parse(`${left}&split-ratio=abc`)).toMatchObject({ ratio: 50 });
});

// An empty page parameter counts as absent, so the list of choosers decides.
test("a pane can be a choice although the address names an empty page for it", () =>
  expect(parse("split=3&split-left=/espace/crm&split-chooser=two&split-right=")?.panes.two).toBe(chooserPane));

test("the panes of an earlier address open too", () =>
  expect(
    parse(
      "__brevantil_split=1&__brevantil_split_left=/crm&__brevantil_split_right=/ventes&__brevantil_split_active=left",
    ),
  ).toMatchObject({
    panes: { one: { entries: [{ url: "/espace/crm" }] }, two: { entries: [{ url: "/espace/ventes" }] } },
  }));

// From the second query on, the reasons are: a marker other than 3, no left pane, a page outside
// the workspace, a pane with both a page and a choice, a pane in both lists, and an unknown pane
// name.
test.each([
  "",
  "split=2&split-left=/espace/crm&split-right=/espace/ventes",
  "split=3&split-right=/espace/ventes",
  "split=3&split-left=/espace/crm&split-right=/comptes/profil",
  "split=3&split-left=/espace/crm&split-chooser=two&split-right=/espace/ventes",
  "split=3&split-left=/espace/crm&split-chooser=two&split-empty=two",
  "split=3&split-left=/espace/crm&split-chooser=cinq",
])("the address “%s” opens no panes", (query) => expect(parse(query)).toBeNull());

test("the address of the page alone keeps what is its own", () =>
  expect(
    stripSplitParams(addressOf("/espace/crm?tri=nom&split=3&split-left=/espace/crm&__brevantil_split=1#bas")),
  ).toBe("/espace/crm?tri=nom#bas"));
