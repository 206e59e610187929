import { maskAddressSecrets } from "./maskAddressSecrets";

const codeModules = ["assets", "comptabilite", "facturation", "crm", "inventaire", "admin", "inscription"] as const;

/** The part of the application to which a page belongs, as the platform sorts its bug reports. */
export const bugReportCodeModule = (path: string) => {
  const page = path.toLowerCase().replace(/^\/espace(?=\/)/, "");
  return codeModules.find((codeModule) => page.startsWith(`/${codeModule}`)) ?? "core";
};

/** Where the person is, for those who look into the report. */
export const bugReportPageContext = () => {
  const { href, pathname } = maskAddressSecrets(window.location.href);
  return {
    pageUrl: href,
    routePath: pathname,
    codeModule: bugReportCodeModule(pathname),
    userAgent: navigator.userAgent,
  };
};
