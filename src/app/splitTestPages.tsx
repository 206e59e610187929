/*
 * Two small components to render in tests. The menu switches the split view on and off and offers
 * a drag handle for each module; the page shows its own pathname and has ways to go deeper, back
 * and to refresh. The note and the count of drawings live inside the page component, so a test can
 * tell a page that was kept from one that was mounted anew.
 */
import { useRef, useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname, useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { ModuleDragHandle } from "@/workspace/split/chooser/ModuleDragHandle";
import { useModuleChoices } from "@/workspace/split/chooser/useModuleChoices";
import { useSplitWorkspaceControls } from "@/workspace/split/SplitWorkspaceControls";

/** A menu of the workspace, for tests. */
export const Menu = () => {
  // Without controls the button keeps its "Vue scindée" label and a press does nothing.
  const split = useSplitWorkspaceControls();
  return (
    <aside className="flex w-40 flex-col">
      <button type="button" onClick={split?.enabled ? split.deactivate : split?.activate}>
        {split?.enabled ? "Quitter la vue scindée" : "Vue scindée"}
      </button>
      {useModuleChoices().map((module) => (
        <ModuleDragHandle key={module.code} module={module} className="w-8" />
      ))}
    </aside>
  );
};

/** A page with a field, which tells how often it was drawn. */
export const Page = () => {
  const [note, setNote] = useState("");
  const drawings = useRef(0);
  // Counted in a ref while drawing: a state would cause one more drawing each time.
  drawings.current += 1;
  const router = useWorkspaceRouter();
  const pathname = useWorkspacePathname();
  return (
    <>
      <h1>{pathname}</h1>
      <label>
        Note <input value={note} onChange={(event) => setNote(event.target.value)} />
      </label>
      <WorkspaceLink href={`${pathname}/12`}>Fiche</WorkspaceLink>
      <button type="button" onClick={router.back}>
        Retour
      </button>
      <button type="button" onClick={router.refresh}>
        Recommencer
      </button>
      <output>{drawings.current}</output>
    </>
  );
};
