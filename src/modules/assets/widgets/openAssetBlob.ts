import { getNativeBridge } from "@/core/shell/nativeBridge";
import { saveFile } from "@/core/shell/saveFile";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";

type AssetBlob = {
  load: () => Promise<Blob>;
  /** The name under which it is saved. */
  fileName: string;
  /** The types that a window may show. It has the application’s origin: never one that can hold a script. */
  viewableTypes: readonly string[];
  blockedMessage: string;
  /** For an error that has no message. */
  failure: string;
};

const addressLifeMs = 60_000;

/** Shows a file in a new window. It is saved instead in the phone’s shell, and when its type is not viewable. */
export const openAssetBlob = async ({ load, fileName, viewableTypes, blockedMessage, failure }: AssetBlob) => {
  // Before any waiting: a browser only opens a window in answer to a press.
  const viewer = getNativeBridge() ? undefined : window.open("", "_blank");
  if (viewer === null) return window.alert(blockedMessage);
  if (viewer) viewer.opener = null;
  try {
    const blob = await load();
    const type = viewableTypes.find((viewable) => viewable === blob.type.split(";")[0]?.trim());
    if (!viewer || !type) {
      viewer?.close();
      return await saveFile(blob, fileName);
    }
    const address = URL.createObjectURL(new Blob([blob], { type }));
    viewer.location.replace(address);
    setTimeout(() => URL.revokeObjectURL(address), addressLifeMs);
  } catch (error) {
    viewer?.close();
    window.alert(getErrorMessage(error, failure));
  }
};
