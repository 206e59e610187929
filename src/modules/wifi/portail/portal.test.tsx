/*
 * Checks what the portal's cleaning removes and what it keeps, first on CSS and markup alone, then
 * on stored project data, and last through a real editor. The editor tests act on components as a
 * user would and read the outcome from the exported design. They need a browser environment that
 * can encode a canvas and fill a file field.
 */
import { expect, onTestFinished, test } from "vitest";
import { createSurface, encodeCanvas } from "@/ui/photoEditor/canvasSurface";
import { decodeImage } from "@/ui/photoEditor/decodeImage";
import { cleanProjectData } from "./builder/cleanProjectData";
import { createPortalEditor } from "./builder/createPortalEditor";
import { exportWifiPortalDesign } from "./builder/exportWifiPortalDesign";
import { portalBlocks } from "./builder/portalBlocks";
import { sanitizePortalCss, sanitizePortalPage } from "./sanitizePortal";

/**
 * The smallest project: a single "home" page with one frame, whose root component holds the
 * arguments as children. Without arguments the page is empty.
 */
const projectOf = (...components: unknown[]) => ({ pages: [{ id: "home", frames: [{ component: { components } }] }] });

const openEditor = (projectData: Record<string, unknown>) => {
  const area = document.body.appendChild(document.createElement("div"));
  const parts = ["canvas", "styles"];
  // Both places, canvas and styles, exist before the editor is created on the area.
  area.innerHTML = parts.map((name) => `<div data-builder="${name}"></div>`).join("");
  const editor = createPortalEditor(area, projectData);
  // Registered for the running test, so it also happens when an assertion fails. The editor is
  // destroyed while its element is still in the document.
  onTestFinished(() => {
    editor.destroy();
    area.remove();
  });
  return editor;
};

test.for([
  ['@IMPORT "a.css"; p{color:red} @import "b.css"', " p{color:red} "],
  ['@im@import x;port "a.css";p{}', "p{}"],
  ["p{background:URL(a.png);width:expression (1)}", "p{background:none;width:}"],
  ["p{background:uexpression()rl(a.png)}", "p{background:none}"],
])("the preview’s CSS %s loads nothing", ([css = "", cleaned]) => {
  expect(sanitizePortalCss(css)).toBe(cleaned);
});

test("the preview’s page keeps its body and its markers, and nothing that runs or styles", () => {
  const body = sanitizePortalPage(
    `<body id="b" onload="run()"><style>*{}</style><script>run()</script><iframe srcdoc="x"></iframe><a href="javascript:run()" data-brevantil-route="plans" onclick="run()">Tarifs</a></body>`,
  );
  // Comparing the whole outer markup makes an extra element or attribute fail too. The link stays
  // without its href, because only the javascript address is refused.
  expect(body.outerHTML).toBe('<body id="b"><a data-brevantil-route="plans">Tarifs</a></body>');
});

/**
 * Contains the word "attack", as do the other payloads below, so one search for that word can
 * judge every case.
 */
const markup = "<img src=x onerror=attack()>";
/** Valid CSS, whose text the style panel shows. */
const shadow = `box-shadow:var(--x,${markup}) 0 0`;

// Each name completes the test's title, and each project puts the payload in a different member.
// Several vary the letter case or, for the address, add a space and a tab, which browsers ignore
// when they read the scheme.
test.for<[string, Record<string, unknown>]>([
  ["a script member", projectOf({ script: "attack()", "script-export": "attack()" })],
  ["a script or a frame", projectOf({ type: "script", content: "attack()" }, { tagName: "IFRAME", content: "attack" })],
  ["a tag with attributes", projectOf({ tagName: "img onerror=attack()" })],
  ["an event attribute", projectOf({ attributes: { onclick: "attack()", ONLOAD: "attack()" } })],
  ["an address", projectOf({ type: "link", attributes: { href: " java\tscript:attack()" } })],
  [
    "a picture",
    { ...projectOf({ type: "image", src: "javascript:attack()" }), assets: [{ src: `https://a'${markup}` }] },
  ],
  ["markup as content", projectOf(markup, { content: markup }, { components: '<p data-gjs-script="attack()">' })],
  ["a property as an attribute", projectOf({ attributes: { "data-gjs-script": "attack()" } })],
  [
    "a label of the editor",
    projectOf({ name: markup, "custom-name": markup, icon: markup, toolbar: [{ label: markup }] }),
  ],
  ["a selector", projectOf({ attributes: { id: markup }, classes: [markup, { name: "a", label: markup }] })],
  ["a style", { styles: [{ selectors: [markup], state: markup, style: { background: markup } }] }],
  ["an inline style", projectOf(`<p style="${shadow}">`, { content: `<a style="${shadow}">` })],
  ["an attribute in another case", projectOf({ attributes: { sTyle: shadow, iD: markup, cLass: markup } })],
  ["a frame’s head", { pages: [{ id: "home", frames: [{ head: [markup], component: { head: markup } }] }] }],
])("stored project data can’t attack through %s", ([, project]) => {
  // Searching the serialized result finds the word at whatever depth it remains. What must be kept
  // is left to the next test.
  expect(JSON.stringify(cleanProjectData(project))).not.toContain("attack");
});

test("what the blocks make survives the cleaning, and a page that the project lacks is exported empty", () => {
  const editor = openEditor(projectOf());
  for (const { content } of portalBlocks) editor.getWrapper()?.append(content);
  editor.getWrapper()?.append('<p>1 &lt; 2, <b>vraiment</b><br><a href="tel:+261" target="_blank">Appeler</a></p>');
  editor.getWrapper()?.append({ type: "image", src: "data:image/png;base64,AAAA" });
  // A media query with a hover state, so the round trip below covers more than plain rules.
  editor.Css.addRules("@media (max-width: 480px){.wide:hover{color:red}}");
  const design = exportWifiPortalDesign(editor);

  expect(design.pages.home.html).toContain('<section data-brevantil-slot="content">');
  // The project holds only "home", yet the export still has an entry for the payment page, with
  // empty strings.
  expect(design.pages.payment).toEqual({ html: "", css: "" });
  const reopened = openEditor(design.projectData);
  // Exporting the reopened project must give the same pages, which shows that cleaning on the way
  // in loses nothing that the first export had.
  expect(exportWifiPortalDesign(reopened).pages).toEqual(design.pages);
  // Two slots are expected because the blocks bring two slot sections, "branding" and "content".
  // Both must still be recognised as slots after reopening, and stay fixed in place.
  expect(
    reopened
      .getWrapper()
      ?.findType("brevantil-slot")
      .map((slot) => slot.get("draggable")),
  ).toEqual([false, false]);
});

test("a photo is made smaller when it is added, and not saved before a page shows it", async () => {
  const editor = openEditor(projectOf({ type: "image" }));
  const [image] = editor.getWrapper()?.findType("image") ?? [];
  // The asset dialog is opened for the image component, which brings its file field into the
  // document.
  editor.runCommand("open-assets", { target: image });
  const chosen = new DataTransfer();
  const { canvas } = createSurface({ width: 2400, height: 1600 });
  chosen.items.add(new File([await encodeCanvas(canvas, { failure: "" })], "photo.png"));
  const input = document.querySelector<HTMLInputElement>(".gjs-am-file-uploader input") ?? expect.fail("No field");
  input.files = chosen.files;
  // Setting the files from code fires no event, so the change is announced by hand.
  input.dispatchEvent(new Event("change", { bubbles: true }));
  // The photo is processed asynchronously, hence the polling until one asset appears.
  await expect.poll(() => editor.AssetManager.getAll().length).toBe(1);
  // The asset is in the manager, but no component uses it yet, so the saved project leaves it out.
  expect(exportWifiPortalDesign(editor).projectData).toMatchObject({ assets: [] });

  const src = editor.AssetManager.getAll().at(0).getSrc();
  const { naturalWidth, naturalHeight } = await decodeImage(await (await fetch(src)).blob());
  // Half of 2400 by 1600 on both sides: the photo shrinks and keeps its proportions.
  expect([naturalWidth, naturalHeight]).toEqual([1200, 800]);
  editor.Modal.close();
});

test("what holds the last slot of a kind can be moved, but not deleted", () => {
  const editor = openEditor(
    projectOf(
      { components: [{ type: "brevantil-slot", attributes: { "data-brevantil-slot": "content" } }] },
      "<p>Fin</p>",
    ),
  );
  const page = editor.getWrapper() ?? expect.fail("No page");
  // Both children are taken before any change, since their positions shift afterwards.
  const [container, text] = page.components().models;
  // Must have no effect: this container holds the page's only content slot.
  container?.remove();
  // Position 2 is the end of a page with two children, so the container goes after the text.
  container?.move(page, { at: 2 });
  text?.remove();
  // This slot can go, because the container still holds another of the same kind.
  for (const copy of page.append('<section data-brevantil-slot="content"></section>')) copy.remove();
  // The text has gone and the container comes first, with its slot still inside.
  expect(exportWifiPortalDesign(editor).pages.home.html).toMatch(
    /^<body[^>]*><div[^>]*><section data-brevantil-slot="content"/,
  );
  expect(page.components()).toHaveLength(1);
});
