/*
 * Checks notifications and their counters. The parsers for one notification and for a list share a
 * schema, and the single one names its root `data[0]` so that both place a fault alike.
 */
import * as v from "valibot";
import { answerParser, count, exactObject, filledText, missingData } from "@/core/records/answers";
import { recordId } from "@/core/records/inputs";
import { type JsonValue, jsonObject } from "@/core/records/json";

/**
 * The nullable texts may also be empty, unlike `typeCode`. `lu` must be a real boolean, so 0 is
 * refused.
 */
const notificationSchema = exactObject({
  notificationId: recordId(),
  typeCode: filledText,
  typeDescription: v.nullable(v.string()),
  porteeDefaut: v.nullable(v.string()),
  titre: v.nullable(v.string()),
  message: v.nullable(v.string()),
  data: jsonObject,
  portee: v.picklist(["system", "utilisateur", "espace"]),
  lu: v.boolean(),
  createdAt: v.nullable(v.string()),
  readAt: v.nullable(v.string()),
});
export type Notification = v.InferOutput<typeof notificationSchema>;
/** Its faults read as those of a list’s first element. */
export const parseNotification = answerParser(notificationSchema, missingData, "data[0]");
export const parseNotificationList = answerParser(v.array(notificationSchema));

/** The unchecked `data.sender` of a notification. */
export type NotificationSender = {
  /**
   * `data` is checked only as JSON, so each of these may be missing or hold a number, a list or
   * null; test a value before use.
   */
  [key in "codeModule" | "nomModule" | "nomUtilisateur" | "nomEspace" | "prenom" | "nom" | "photoProfil"]?: JsonValue;
};

/**
 * Unread may equal the total but not exceed it: 2 unread out of 1 fails at `data.unread`.
 */
export const parseNotificationCounts = answerParser(
  v.pipe(
    exactObject({ total: count, unread: count }),
    v.forward(
      v.check(({ total, unread }) => unread <= total),
      ["unread"],
    ),
  ),
);
