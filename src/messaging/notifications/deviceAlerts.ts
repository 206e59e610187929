/*
 * Turns three socket events into the texts of system notifications. Each reader checks its payload
 * or asks the platform, then resolves to an alert or to null. The table at the end pairs every
 * reader with its event, and followAlerts subscribes from it. Ids carry a prefix per kind, so a
 * message 4 and a notification 4 stay distinct among the shown ids.
 */
import { isPlainObject } from "@/core/values/isPlainObject";
import { serviceClientDispatcherApi } from "../api/serviceClientDispatcherApi";
import { messageText } from "../records/messageText";
import { notificationsApi } from "./notificationsApi";

/** A system notification. */
export type DeviceAlert = { id: string; title: string; body: string };

/** Turns an event into an alert; null when there is nothing new to show. */
type AlertReader = (payload: unknown, wasShown: (id: string) => boolean) => Promise<DeviceAlert | null>;

const maxAgeMs = 600_000;
/** The device's clock may run a little behind the platform's. */
const maxClockSkewMs = 60_000;

const isId = (value: unknown): value is number => Number.isSafeInteger(value) && Number(value) > 0;

const notificationAlert: AlertReader = async (payload, wasShown) => {
  if (!isPlainObject(payload) || !isId(payload.notificationId)) return null;
  const id = `notification-${payload.notificationId}`;
  // Checked before the request, so an id already shown costs no call.
  if (wasShown(id)) return null;
  const { lu, createdAt, titre, typeDescription, message } = await notificationsApi.fetchNotification(
    payload.notificationId,
  );
  // A missing or unreadable date gives NaN, which fails both comparisons below and counts as not
  // recent. An age of 595 s passes, 601 s does not.
  const age = Date.now() - Date.parse(createdAt ?? "");
  const isRecent = age <= maxAgeMs && age >= -maxClockSkewMs;
  if (lu || !isRecent) return null;
  return {
    id,
    title: titre || typeDescription || "Notification Brevantil",
    body: message || "Vous avez une nouvelle notification.",
  };
};

/**
 * Built from the payload alone, without a request.
 */
const messageAlert: AlertReader = async (payload) => {
  if (!isPlainObject(payload) || !isId(payload.conversationId) || !isPlainObject(payload.message)) return null;
  const { messageId, content, contentType } = payload.message;
  if (!isId(messageId) || typeof content !== "string") return null;
  const text = messageText({ content, contentType: contentType === "html" ? "html" : "text" });
  return {
    id: `message-${messageId}`,
    title: "Nouveau message Brevantil",
    body: text.trim() ? text : "Vous avez reçu un message.",
  };
};

/**
 * The payload is ignored: the offer that stands now is fetched, and one that expires at this
 * instant is already over.
 */
const offerAlert: AlertReader = async () => {
  const offer = await serviceClientDispatcherApi.getCurrentOffer();
  if (!offer || Date.parse(offer.expiresAt) <= Date.now()) return null;
  return {
    id: `offre-${offer.offerId}`,
    title: "Nouvelle tâche Service client",
    body: `Une demande ${offer.mailbox === "support" ? "Support" : "Contact"} vous est proposée.`,
  };
};

export const alertReaders: [event: string, readAlert: AlertReader][] = [
  ["notification:changed", notificationAlert],
  ["message:notify", messageAlert],
  ["serviceClient:offerChanged", offerAlert],
];
