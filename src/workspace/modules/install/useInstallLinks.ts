import type { ModuleKey } from "@/core/records/moduleKeys";
import { useModules } from "@/core/workspace/contextModules";
import { getModuleLogoSrc } from "../moduleLogos";

export type InstallLink = {
  href: string;
  /** A file that the API's host serves, not a page. */
  directDownload: boolean;
  /** The link is there while the platform offers this module. */
  moduleKey?: ModuleKey;
  label: string;
  description: string;
  iconSrc: string;
};

const installLinks: InstallLink[] = [
  {
    href: "/android/releases/latest/download",
    directDownload: true,
    label: "Brevantil pour Android",
    description: "Retrouvez vos espaces et vos applications sur votre téléphone.",
    iconSrc: "/icons/icon.svg",
  },
  {
    href: "/extensions/windows/wifi",
    directDownload: false,
    moduleKey: "wifi",
    label: "Extension WiFi pour Windows",
    description: "Connectez vos postes à la gestion WiFi de votre espace.",
    iconSrc: getModuleLogoSrc("wifi"),
  },
  {
    href: "/extensions/windows/mediatheque",
    directDownload: false,
    moduleKey: "mediatheques",
    label: "Extension Médiathèque pour Windows",
    description: "Reliez votre ordinateur à votre médiathèque.",
    iconSrc: "/software-icons/mediatheque.ico",
  },
];

/** What can be installed beside this application. */
export const useInstallLinks = () => {
  const { getModule } = useModules();
  return installLinks.filter(({ moduleKey }) => !moduleKey || getModule(moduleKey));
};
