import grapesjs, { type Editor } from "grapesjs";
import fr from "grapesjs/locale/fr.mjs";
import "grapesjs/dist/css/grapes.min.css";
import {
  portalPageLabels,
  portalPages,
  routeAttribute,
  routeLinkType,
  slotAttribute,
  slotType,
} from "../../records/portalDesign";
import { inertDocument } from "../sanitizePortal";
import { cleanProjectData } from "./cleanProjectData";
import "./portalBuilder.css";

export const portalDevices = [
  { id: "desktop", name: "Desktop", width: "" },
  { id: "tablet", name: "Tablette", width: "768px", widthMedia: "992px" },
  { id: "mobile", name: "Mobile", width: "375px", widthMedia: "480px" },
];

/** Starts the page builder in the elements of `area` that carry `data-builder`. */
export const createPortalEditor = (area: HTMLElement, projectData: Record<string, unknown>) => {
  const part = (name: string) => {
    const element = area.querySelector<HTMLElement>(`[data-builder="${name}"]`);
    if (!element) throw new Error(`L’éditeur du portail n’a pas de zone ${name}.`);
    element.replaceChildren();
    return element;
  };

  const editor = grapesjs.init({
    container: part("canvas"),
    height: "720px",
    storageManager: false,
    noticeOnUnload: false,
    // By default it reports its use to its maker, and loads an icon font from the Internet.
    telemetry: false,
    cssIcons: "",
    i18n: { locale: "fr", detectLocale: false, messages: { fr } },
    canvas: { frameContent: inertDocument, scrollableCanvas: true, allowExternalDrop: false },
    panels: { defaults: [] },
    deviceManager: { devices: portalDevices },
    selectorManager: { componentFirst: true },
    styleManager: { appendTo: part("styles") },
    traitManager: { appendTo: part("traits") },
    layerManager: { appendTo: part("layers") },
    plugins: [addPortalTypes],
  });
  editor.I18n.addMessages({ fr: { traitManager: { traits: { labels: { title: "Info-bulle" } } } } });
  editor.on("canvas:frame:load", ({ el }) => el.setAttribute("title", "Page du portail en cours d’édition"));
  // 100 ms after an edit it empties a scratch copy, whose frame throws if the editor is gone by then.
  editor.on("destroy", () => editor.Components.getShallowWrapper()?.frame?.off());
  // Not through the option, which loads later: an export in between would be empty.
  editor.loadProjectData(cleanProjectData(projectData));
  editor.UndoManager.clear();
  return editor;
};

const addPortalTypes = ({ Components }: Editor) => {
  Components.addType(slotType, {
    isComponent: (element) => element.hasAttribute?.(slotAttribute),
    model: {
      defaults: {
        name: "Zone Brevantil",
        removable: false,
        copyable: false,
        draggable: false,
        droppable: false,
        editable: false,
      },
    },
  });
  Components.addType(routeLinkType, {
    extend: "link",
    isComponent: (element) => element.hasAttribute?.(routeAttribute),
    model: {
      defaults: {
        name: "Lien portail",
        tagName: "a",
        attributes: { href: "#", [routeAttribute]: "home" },
        traits: [
          {
            type: "select",
            name: routeAttribute,
            label: "Destination",
            options: portalPages.map((id) => ({ id, label: portalPageLabels[id] })),
          },
          { type: "text", name: "title", label: "Info-bulle" },
        ],
      },
    },
  });
};
