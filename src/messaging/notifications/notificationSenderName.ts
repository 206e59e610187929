/*
 * Picks the first filled name in a fixed order, ending with the platform's own.
 */
import type { NotificationSender } from "../records/notifications";

const platformName = "Brevantil";

/** The display name of a notification's sender. */
export const notificationSenderName = (sender: NotificationSender | null | undefined): string => {
  if (!sender) return platformName;
  const { codeModule, nomModule, nomUtilisateur, nomEspace, prenom, nom } = sender;
  // A nameless module is an error even if a user name is present; describeSender catches it for
  // the list.
  if (codeModule && !nomModule) throw new Error("notificationSenderModuleNameMissing");
  const fullName = [prenom, nom].filter(Boolean).join(" ").trim();
  return String((codeModule && nomModule) || nomUtilisateur || nomEspace || fullName || platformName);
};
