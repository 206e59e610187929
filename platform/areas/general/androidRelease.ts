import type { Area } from "@platform/core/area";
import { publicScope } from "@platform/core/scopes";

/** An archive without content: the Android package is built elsewhere. */
const emptyArchive = Buffer.from(`504b0506${"00".repeat(18)}`, "hex");

export const androidRelease: Area = ({ get }) =>
  get("/android/releases/latest/download", publicScope, ({ reply }) =>
    reply
      .type("application/vnd.android.package-archive")
      .header("content-disposition", 'attachment; filename="brevantil.apk"')
      .send(emptyArchive),
  );
