import { androidRelease } from "./areas/androidRelease";
import { authenticator } from "./areas/authenticator";
import { bugReports } from "./areas/bugReports";
import { communications } from "./areas/communications";
import { contacts } from "./areas/contacts";
import { contactsDemo } from "./areas/contacts.demo";
import { espaceAudit } from "./areas/espaceAudit";
import { espaceAuditDemo } from "./areas/espaceAudit.demo";
import { espaceBilling } from "./areas/espaceBilling";
import { espaceCreation } from "./areas/espaceCreation";
import { espaceModules } from "./areas/espaceModules";
import { espaceProfile } from "./areas/espaceProfile";
import { espaceRoom } from "./areas/espaceRoom";
import { espaces } from "./areas/espaces";
import { espacesDemo } from "./areas/espaces.demo";
import { espaceVerification } from "./areas/espaceVerification";
import { espaceVerificationDemo } from "./areas/espaceVerification.demo";
import { images } from "./areas/images";
import { invitations } from "./areas/invitations";
import { lieux } from "./areas/lieux";
import { locations } from "./areas/locations";
import { mcp } from "./areas/mcp";
import { mcpDemo } from "./areas/mcp.demo";
import { membres } from "./areas/membres";
import { messages } from "./areas/messages";
import { messagesDemo } from "./areas/messages.demo";
import { modules } from "./areas/modules";
import { modulesDemo } from "./areas/modules.demo";
import { notifications } from "./areas/notifications";
import { notificationsDemo } from "./areas/notifications.demo";
import { outbox } from "./areas/outbox";
import { passwordReset } from "./areas/passwordReset";
import { peopleDemo } from "./areas/people.demo";
import { personalProfile } from "./areas/personalProfile";
import { personalVerification } from "./areas/personalVerification";
import { personalVerificationDemo } from "./areas/personalVerification.demo";
import { presence } from "./areas/presence";
import { propriete } from "./areas/propriete";
import { publicEspaces } from "./areas/publicEspaces";
import { registration } from "./areas/registration";
import { serviceClientDemo } from "./areas/serviceClient.demo";
import { serviceClientDesk } from "./areas/serviceClientDesk";
import { serviceClientDispatcher } from "./areas/serviceClientDispatcher";
import { serviceClientMacros } from "./areas/serviceClientMacros";
import { serviceClientMetrics } from "./areas/serviceClientMetrics";
import { serviceClientSatisfaction } from "./areas/serviceClientSatisfaction";
import { serviceClientStaff } from "./areas/serviceClientStaff";
import { sessionDevices } from "./areas/sessionDevices";
import { signIn } from "./areas/signIn";
import { socialLinksDemo } from "./areas/socialLinks.demo";
import { socialSignIn } from "./areas/socialSignIn";
import { status } from "./areas/status";
import { twoFactor } from "./areas/twoFactor";
import { verificationReview } from "./areas/verificationReview";
import type { Area, DemoData } from "./core/area";

/** Every part of the platform. */
export const areas: Area[] = [
  status,
  signIn,
  registration,
  passwordReset,
  socialSignIn,
  twoFactor,
  sessionDevices,
  personalProfile,
  personalVerification,
  espaces,
  espaceCreation,
  espaceProfile,
  lieux,
  membres,
  propriete,
  invitations,
  espaceVerification,
  espaceModules,
  espaceBilling,
  espaceAudit,
  modules,
  presence,
  espaceRoom,
  notifications,
  contacts,
  messages,
  communications,
  serviceClientStaff,
  serviceClientDesk,
  serviceClientMacros,
  serviceClientDispatcher,
  serviceClientSatisfaction,
  serviceClientMetrics,
  mcp,
  publicEspaces,
  locations,
  images,
  bugReports,
  outbox,
  authenticator,
  verificationReview,
  androidRelease,
];

/** What the platform starts with, in this order: people and workspaces first, then what belongs to them. */
export const demoData: DemoData[] = [
  peopleDemo,
  modulesDemo,
  espacesDemo,
  espaceVerificationDemo,
  espaceAuditDemo,
  socialLinksDemo,
  personalVerificationDemo,
  mcpDemo,
  contactsDemo,
  messagesDemo,
  notificationsDemo,
  serviceClientDemo,
];
