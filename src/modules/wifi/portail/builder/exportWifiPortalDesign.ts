import type { Editor } from "grapesjs";
import { byPortalPage, portalEngine, type WifiPortalDesign } from "../../records/portalDesign";

/** Text that is being typed reaches the project only when its editing ends. */
export const endInlineEditing = async (editor: Editor) => {
  const view = editor.getEditing()?.getView();
  if (view && "disableEditing" in view && typeof view.disableEditing === "function") await view.disableEditing();
};

/** Reads each page without selecting it, so that the editor stays as it is. */
export const exportWifiPortalDesign = (editor: Editor): WifiPortalDesign => ({
  engine: portalEngine,
  version: 1,
  // A page holds its pictures: the editor’s own list also has those that were only tried.
  projectData: { ...editor.getProjectData(), assets: [] },
  pages: byPortalPage((page) => {
    const component = editor.Pages.get(page)?.getMainComponent();
    if (!component) return { html: "", css: "" };
    // What the server puts in the slots uses classes that no component has.
    return { html: editor.getHtml({ component }), css: editor.getCss({ component, keepUnusedStyles: true }) ?? "" };
  }),
});
