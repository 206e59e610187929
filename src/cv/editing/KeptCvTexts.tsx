import { KeptTexts } from "@/ui/form/autosave/KeptTexts";
import { useCvAutosave, useCvSelector, useSettledCv } from "./contextCv";
import { useWithReturnTo } from "./editorNavigation";
import { listCvParts } from "./listCvParts";

export const KeptCvTexts = () => {
  const autosave = useCvAutosave();
  const withReturnTo = useWithReturnTo();
  const cv = useSettledCv();
  if (useCvSelector(({ loading }) => loading)) return null;
  return (
    <KeptTexts
      names={autosave.names()}
      content={cv}
      listParts={listCvParts}
      autosave={autosave}
      hrefOf={(id) => withReturnTo(`/espace/tasmio/assistant-cv/infos?id=${id}`)}
      className="mb-3"
    />
  );
};
