import grapesjs, { type Component, type Editor } from "grapesjs";
import fr from "grapesjs/locale/fr.mjs";
import "grapesjs/dist/css/grapes.min.css";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import {
  portalPageLabels,
  portalPages,
  routeAttribute,
  routeLinkType,
  slotAttribute,
  slotType,
} from "../../records/portalDesign";
import { inertDocument } from "../sanitizePortal";
import { holdsLastSlot } from "./blocks";
import { cleanProjectData } from "./cleanProjectData";
import { embedPicture } from "./embedPicture";
import { styleNames } from "./styleNames";
import "./portalBuilder.css";

export const portalDevices = [
  { id: "desktop", name: "Desktop", width: "" },
  { id: "tablet", name: "Tablette", width: "768px", widthMedia: "992px" },
  { id: "mobile", name: "Mobile", width: "375px", widthMedia: "480px" },
];

const blockNames = {
  div: "Boîte",
  section: "Section",
  nav: "Navigation",
  header: "En-tête",
  main: "Contenu principal",
  footer: "Pied de page",
  article: "Article",
  hr: "Séparateur",
};

const ownFrench = {
  domComponents: { names: blockNames },
  styleManager: styleNames,
  traitManager: { traits: { labels: { title: "Info-bulle", target: "Ouverture" } } },
};

type RemoveOptions = { temporary?: boolean | number; abort?: boolean };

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
    // Its autosave would reset the count of changes, which tells whether the design is saved.
    storageManager: { type: "", autosave: false, autoload: false },
    noticeOnUnload: false,
    // By default it reports its use to its maker, and loads an icon font from the Internet.
    telemetry: false,
    cssIcons: "",
    i18n: { locale: "fr", detectLocale: false, messages: { fr }, messagesAdd: { fr: ownFrench } },
    canvas: { frameContent: inertDocument, scrollableCanvas: true, allowExternalDrop: false },
    panels: { defaults: [] },
    deviceManager: { devices: portalDevices },
    selectorManager: { componentFirst: true },
    styleManager: { appendTo: part("styles") },
    // `BlockSettings` and `BlockList` are the same panels for mouse, keyboard and screen reader.
    traitManager: { custom: true },
    layerManager: { custom: true },
    assetManager: { uploadFile: ({ dataTransfer, target }) => addPictures(editor, dataTransfer ?? target) },
    plugins: [addPortalTypes],
  });
  const keepSlots = (block: Component, _remove: unknown, options: RemoveOptions) => {
    // A moved block is removed for a moment.
    if (options.temporary || !holdsLastSlot(block)) return;
    options.abort = true;
    void showToast("info", "Ce bloc contient une zone que le portail doit garder : il ne peut pas être supprimé.");
  };
  editor.on("component:remove:before", keepSlots);
  // The end of the editor removes every block.
  editor.on("destroy", () => editor.off("component:remove:before", keepSlots));
  editor.on("canvas:frame:load", ({ el }) => el.setAttribute("title", "Page du portail en cours d’édition"));
  // 100 ms after an edit it empties a scratch copy, whose frame throws if the editor is gone by then.
  editor.on("destroy", () => editor.Components.getShallowWrapper()?.frame?.off());
  // Not through the option, which loads later: an export in between would be empty.
  editor.loadProjectData(cleanProjectData(projectData));
  editor.UndoManager.clear();
  return editor;
};

/** Takes the files that were dropped, or chosen in a field. */
const addPictures = async (editor: Editor, source: DataTransfer | EventTarget | null) => {
  const files = source instanceof DataTransfer || source instanceof HTMLInputElement ? source.files : null;
  try {
    for (const file of files ?? []) editor.AssetManager.add({ src: await embedPicture(file), name: file.name });
  } catch (failure) {
    void showToast("error", getErrorMessage(failure, "L’image n’a pas pu être ajoutée."));
  }
};

const addPortalTypes = ({ Components }: Editor) => {
  Components.addType(slotType, {
    isComponent: (element) => element.hasAttribute?.(slotAttribute),
    model: {
      defaults: {
        name: "Zone Brevantil",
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
