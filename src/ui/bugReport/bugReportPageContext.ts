import { bugReportCodeModule } from "./bugReportCodeModule";
import { maskAddressSecrets } from "./maskAddressSecrets";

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
