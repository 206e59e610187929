import type { NotificationSender } from "../records/notifications";

const platformName = "Brevantil";

/** Who a notification comes from, in the words that people know them by. */
export const notificationSenderName = (sender: NotificationSender | null | undefined): string => {
  if (!sender) return platformName;
  const { codeModule, nomModule, nomUtilisateur, nomEspace, prenom, nom } = sender;
  if (codeModule && !nomModule) throw new Error("notificationSenderModuleNameMissing");
  const fullName = [prenom, nom].filter(Boolean).join(" ").trim();
  return String((codeModule && nomModule) || nomUtilisateur || nomEspace || fullName || platformName);
};
