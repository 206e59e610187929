import { Capacitor, registerPlugin } from "@capacitor/core";
import type { AlertPermission } from "./nativeBridge";

/** The plug-ins that only this application's Android shell has; the others come typed from their own packages. */
export type OwnPlugins = {
  BrevantilSession: {
    read(): Promise<{ token: string | null; deviceId: string }>;
    write(session: { token: string | null }): Promise<void>;
  };
  BrevantilIdentity: {
    google(request: { clientId: string }): Promise<{ credential: string }>;
    facebook(request: { appId: string }): Promise<{ accessToken: string }>;
  };
  BrevantilAlerts: {
    checkPermissions(): Promise<AlertPermission>;
    requestPermissions(): Promise<AlertPermission>;
    show(notification: { id: string; title: string; body: string }): Promise<void>;
  };
  BrevantilDocuments: {
    export(document: { uri: string; filename: string; mimeType: string }): Promise<void>;
  };
};

/** The plug-ins used outside the shell: none, unless a local build or a test registers stand-ins here. */
export const standInPlugins: Partial<OwnPlugins> = {};

const ownPlugin = <Name extends keyof OwnPlugins>(name: Name) =>
  registerPlugin<OwnPlugins[Name]>(name, { web: () => standInPlugins[name] });

export const BrevantilSession = ownPlugin("BrevantilSession");
export const BrevantilIdentity = ownPlugin("BrevantilIdentity");
export const BrevantilAlerts = ownPlugin("BrevantilAlerts");
export const BrevantilDocuments = ownPlugin("BrevantilDocuments");

export const isInsideShell = () => Capacitor.isNativePlatform();
