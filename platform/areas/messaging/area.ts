import type { PlatformArea } from "@platform/core/area";
import { communications } from "./communications";
import { contacts } from "./contacts";
import { contactsDemo } from "./contacts.demo";
import { messages } from "./messages";
import { messagesDemo } from "./messages.demo";
import { notifications } from "./notifications";
import { notificationsDemo } from "./notifications.demo";
import { presence } from "./presence";
import { serviceClientDemo } from "./serviceClient/serviceClient.demo";
import { serviceClientDesk } from "./serviceClient/serviceClientDesk";
import { serviceClientDispatcher } from "./serviceClient/serviceClientDispatcher";
import { serviceClientMacros } from "./serviceClient/serviceClientMacros";
import { serviceClientMetrics } from "./serviceClient/serviceClientMetrics";
import { serviceClientSatisfaction } from "./serviceClient/serviceClientSatisfaction";
import { serviceClientStaff } from "./serviceClient/serviceClientStaff";

/** Messages, contacts, notifications and the service desk. */
export const messaging: PlatformArea = {
  routes: [
    presence,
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
  ],
  demoData: [contactsDemo, messagesDemo, notificationsDemo, serviceClientDemo],
};
