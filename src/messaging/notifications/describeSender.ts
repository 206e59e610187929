import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { isModuleKey } from "@/core/records/moduleKeys";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { Notification } from "../records/notifications";
import { notificationSenderName } from "./notificationSenderName";

/** The name and the picture of a notification's sender. An invalid sender must not break the list. */
export const describeSender = ({ data }: Pick<Notification, "data">) => {
  const sender = isPlainObject(data.sender) ? data.sender : {};
  const codeModule = String(sender.codeModule ?? "");
  const moduleKey = isModuleKey(codeModule) ? codeModule : null;
  try {
    const photo = sender.photoProfil ? dodiVozodaraURL("compte", String(sender.photoProfil)) : null;
    return { name: notificationSenderName(sender), moduleKey, photo };
  } catch {
    return { name: notificationSenderName(null), moduleKey, photo: null };
  }
};
