import type { Editor } from "grapesjs";
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from "react";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { ChoiceButtons } from "@/ui/buttons/ChoiceButtons";
import { type PortalPage, portalPageLabels, portalPages, type WifiPortalDesign } from "../records/portalDesign";
import { BuilderPanels } from "./builder/BuilderPanels";
import { createPortalEditor, portalDevices } from "./builder/createPortalEditor";
import { endInlineEditing, exportWifiPortalDesign } from "./builder/exportWifiPortalDesign";
import { WifiPortalPreview } from "./WifiPortalPreview";

export type DesignerHandle = {
  /** The design as it stands in the editor, down to the word being typed. */
  exportDesign: () => Promise<WifiPortalDesign>;
  /** What it holds now is saved: leaving the page loses nothing. */
  markSaved: () => void;
};

type WifiPortalDesignerProps = {
  /** Read once. */
  design: WifiPortalDesign;
  disabled: boolean;
  ref: Ref<DesignerHandle>;
};

const modes = [
  { id: "edit", name: "Éditer" },
  { id: "test", name: "Tester la navigation" },
] as const;

const pages = portalPages.map((id) => ({ id, name: portalPageLabels[id] }));

/** With its content as it was when it started, or when it was last saved. */
type OpenedEditor = { editor: Editor; savedContent: string };

/** The pages’ HTML and CSS. Ids are left out: an element gets one when it is only selected. */
const contentOf = (editor: Editor) =>
  JSON.stringify(exportWifiPortalDesign(editor).pages).replaceAll(/ id=\\"\w+\\"/g, "");

const hasEdits = ({ editor, savedContent }: OpenedEditor) =>
  Boolean(editor.getEditing()) || contentOf(editor) !== savedContent;

/** The page builder, and the preview in which its pages are tried. */
const WifiPortalDesigner = ({ design, disabled, ref }: WifiPortalDesignerProps) => {
  const area = useRef<HTMLDivElement>(null);
  const [editor, setEditor] = useState<Editor | null>(null);
  const [page, setPage] = useState<PortalPage>("home");
  const [device, setDevice] = useState("desktop");
  /** The design in the preview; null while editing. */
  const [tested, setTested] = useState<WifiPortalDesign | null>(null);

  // A pane that is hidden ends its effects: the next editor starts from what the last one held.
  const kept = useRef(design);
  const opened = useRef<OpenedEditor>(null);
  const isEdited = useRef(false);
  useUnsavedWork(() => isEdited.current || (opened.current !== null && hasEdits(opened.current)));
  useEffect(() => {
    if (!area.current) return;
    const created = createPortalEditor(area.current, kept.current.projectData);
    setEditor(created);
    const own = { editor: created, savedContent: contentOf(created) };
    opened.current = own;
    const close = () => {
      kept.current = exportWifiPortalDesign(created);
      created.destroy();
    };
    return () => {
      isEdited.current ||= hasEdits(own);
      opened.current = null;
      setEditor(null);
      // At once where it can be: the next editor may be about to take the same elements.
      if (created.getEditing()) void endInlineEditing(created).then(close);
      else close();
    };
  }, []);

  useEffect(() => {
    if (tested || !editor?.Pages?.get(page)) return;
    if (editor.Pages.getSelected()?.getId() !== page) editor.Pages.select(page);
    editor.setDevice(device);
  }, [editor, tested, page, device]);

  const exportDesign = async () => {
    if (!editor) return kept.current;
    await endInlineEditing(editor);
    return exportWifiPortalDesign(editor);
  };
  const markSaved = () => {
    isEdited.current = false;
    if (opened.current) opened.current.savedContent = contentOf(opened.current.editor);
  };
  useImperativeHandle(ref, () => ({ exportDesign, markSaved }));

  const showPage = async (next: PortalPage) => {
    if (editor) await endInlineEditing(editor);
    setPage(next);
  };
  const test = async () => {
    setTested(await exportDesign());
    // The editor’s shortcuts still work while it is hidden: "Suppr" must find nothing to delete.
    editor?.select([]);
  };

  return (
    <div className="@container flex flex-col gap-3">
      <fieldset disabled={disabled} className="flex min-w-0 flex-wrap justify-between gap-2">
        <ChoiceButtons
          label="Mode"
          choices={modes}
          value={tested ? "test" : "edit"}
          onChange={(mode) => (mode === "test" ? test() : setTested(null))}
        />
        <ChoiceButtons label="Page du portail" choices={pages} value={page} onChange={showPage} />
      </fieldset>
      <div
        ref={area}
        hidden={tested !== null}
        inert={disabled}
        className="portal-builder isolate grid overflow-hidden rounded-card border border-line bg-surface inert:opacity-60 @3xl:grid-cols-[1fr_288px]"
      >
        <div className="min-w-0">
          <div className="flex justify-center border-line border-b p-2">
            <ChoiceButtons label="Appareil" choices={portalDevices} value={device} onChange={setDevice} />
          </div>
          <div data-builder="canvas" />
        </div>
        <BuilderPanels editor={editor} />
      </div>
      {tested && <WifiPortalPreview design={tested} page={page} onNavigate={setPage} />}
    </div>
  );
};

export default WifiPortalDesigner;
