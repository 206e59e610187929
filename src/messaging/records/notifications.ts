import {
  apiDataError,
  field,
  type JsonValue,
  listOf,
  readBoolean,
  readJsonObject,
  readNonEmptyString,
  readNonNegativeInteger,
  readNotificationScope,
  readNullableString,
  readPositiveInteger,
  readRecord,
} from "@/core/records/checks";

export const parseNotification = (value: unknown, path: string) =>
  readRecord(value, path, {
    notificationId: readPositiveInteger,
    typeCode: readNonEmptyString,
    typeDescription: readNullableString,
    porteeDefaut: readNullableString,
    titre: readNullableString,
    message: readNullableString,
    data: field(readJsonObject),
    portee: field(readNotificationScope),
    lu: readBoolean,
    createdAt: readNullableString,
    readAt: readNullableString,
  });
export type Notification = ReturnType<typeof parseNotification>;
export const parseNotificationList = listOf(parseNotification);

/** The unchecked `data.sender` of a notification. */
export type NotificationSender = {
  [key in "codeModule" | "nomModule" | "nomUtilisateur" | "nomEspace" | "prenom" | "nom" | "photoProfil"]?: JsonValue;
};

export const parseNotificationCounts = (data: unknown) => {
  const counts = readRecord(data, "data", { total: readNonNegativeInteger, unread: readNonNegativeInteger });
  if (counts.unread > counts.total) throw apiDataError("data.unread");
  return counts;
};
