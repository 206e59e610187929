import { utilisateurs } from "@platform/core/accounts";
import { startPlatform } from "@platform/core/server";
import { shellSessionPath, shellSessionServer } from "@platform/pages/shellSessionServer";
import { chromium, type Page, type Request } from "playwright";
import { preview } from "vite";
import { findChromium } from "../../scripts/findChromium.mjs";
import { leanChromium } from "./leanChromium";
import { apiUrl, applicationUrl, buildFolder, desk } from "./testSettings";

export type Application = Awaited<ReturnType<typeof startApplication>>;

type Settings = { browserArguments?: string[]; demoFile?: string; reducedMotion?: "reduce" };
type EspaceVisit = { viewport?: typeof desk; sousDomaine?: string };

const mapHost = (seen: string, real: string) => `MAP ${new URL(seen).host} ${new URL(real).host}`;

/** The built application, a platform with fresh demo data and a browser, all on free ports; `close` ends the three. */
export const startApplication = async ({ browserArguments = [], demoFile, reducedMotion }: Settings = {}) => {
  const [platform, pages] = await Promise.all([
    startPlatform({ port: 0, dataFile: ":memory:", copyOf: demoFile }),
    preview({
      configFile: false,
      plugins: [shellSessionServer()],
      // The build doesn't change during a test: a reload asks for none of its files again.
      preview: { host: "127.0.0.1", port: 0, headers: { "cache-control": "max-age=3600" } },
      build: { outDir: buildFolder },
    }),
  ]);
  const hostRules = [mapHost(applicationUrl, pages.resolvedUrls?.local[0] ?? ""), mapHost(apiUrl, platform.url)];
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: [`--host-resolver-rules=${hostRules.join()}`, ...leanChromium, ...browserArguments],
  });
  const pageErrors: Error[] = [];

  /** A blank page in a browser of its own: another person, or the same one on another device. */
  const openBrowser = async (viewport = desk) => {
    const context = await browser.newContext({ viewport, locale: "fr-FR", reducedMotion });
    context.setDefaultTimeout(20_000);
    context.on("weberror", (error) => pageErrors.push(error.error()));
    context.on("console", (message) => {
      // A sanitiser reads hostile markup before it drops the handlers, which the browser reports too.
      const isViolation = /^(?!.*inline event handler).*Content Security Policy/.test(message.text());
      if (isViolation) pageErrors.push(new Error(message.text()));
    });
    return context.newPage();
  };

  /** Gives the browser a session of a demo person, without the sign-in form. */
  const signIn = async (page: Page, login: string) => {
    const utilisateur = platform.store(utilisateurs).find({ email: `${login}@brevantil.test` });
    if (!utilisateur) throw new Error(`No demo account for ${login}`);
    const { token } = platform.sessions.create(utilisateur, await page.evaluate(() => navigator.userAgent));
    await page
      .context()
      .addCookies([{ name: "shellToken", value: token, domain: "127.0.0.1", path: shellSessionPath }]);
  };

  return {
    platform,
    /** What every page opened so far has thrown, or wanted to load against its security policy. */
    pageErrors,
    openBrowser,
    signIn,

    /** Opens a page outside any workspace, signed in. */
    openAs: async (login: string, path = "/comptes/espaces", viewport = desk) => {
      const page = await openBrowser(viewport);
      await signIn(page, login);
      await page.goto(applicationUrl + path);
      return page;
    },

    /** Opens a page on the host of a workspace, the demo grocery by default, signed in. */
    openInEspace: async (
      login: string,
      path: string,
      { viewport, sousDomaine = "epicerie-hanta" }: EspaceVisit = {},
    ) => {
      const page = await openBrowser(viewport);
      await signIn(page, login);
      // The application finds its host in the history entry.
      const state = { usr: { applicationOrigin: `https://${sousDomaine}.brevantil.test` }, idx: 0 };
      const nameHost = await page.addInitScript((state) => history.replaceState(state, ""), state);
      await page.goto(applicationUrl + path);
      await nameHost.dispose();
      return page;
    },

    /** The next matching request reaches the platform, and its answer never comes back. */
    loseNextAnswer: async (page: Page, isLost: (request: Request) => boolean) => {
      let isDone = false;
      await page.route(`${apiUrl}/**`, async (route) => {
        if (isDone || !isLost(route.request())) return route.fallback();
        isDone = true;
        await route.fetch({ url: route.request().url().replace(apiUrl, platform.url) });
        await route.abort();
      });
    },

    /** The address of each open page, and what a screen reader finds there. */
    describePages: () =>
      Promise.all(
        browser
          .contexts()
          .flatMap((context) => context.pages())
          .map(async (page) => `${page.url()}\n${await page.locator("body").ariaSnapshot()}`),
      ),

    close: async () => {
      await browser.close();
      await Promise.all([pages.close(), platform.close()]);
    },
  };
};
