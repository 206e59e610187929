import { moduleScope } from "@platform/core/scopes";

export const mayRead = moduleScope("wifi", "wifi.read");
/** The counter’s work: tickets, their sales and the stations’ sessions. */
export const mayCreate = moduleScope("wifi", "wifi.create");
export const mayDelete = moduleScope("wifi", "wifi.delete");
export const mayManage = moduleScope("wifi", "wifi.settings.manage");
