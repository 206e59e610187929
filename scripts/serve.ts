import { renameSync } from "node:fs";
import { build, createServer, preview } from "vite";
import { demoPassword, hasDemoPassword, listDemoAccounts } from "../platform/areas/account/people.demo";
import { OutdatedDataError } from "../platform/core/demoData";
import { startPlatform } from "../platform/core/server";
import { localBuildSettings, localSettings } from "./localSettings";

const { pagePort, apiPort, dataFile } = localSettings;
Object.assign(process.env, localBuildSettings);

const mode = "demo";
const server = { host: "127.0.0.1", port: pagePort, strictPort: true };

const serveSources = async () => {
  const pages = await createServer({ mode, server });
  await pages.listen();
};

const serveBuild = async () => {
  const outDir = `dist-${pagePort}`;
  await build({ mode, logLevel: "warn", build: { outDir, emptyOutDir: true } });
  await preview({ mode, preview: server, build: { outDir } });
};

const openPlatform = () => startPlatform({ port: apiPort, dataFile });

const platform = await openPlatform().catch((error) => {
  if (!(error instanceof OutdatedDataError)) throw error;
  const backup = `${dataFile}.${Date.now()}.ancien`;
  renameSync(dataFile, backup);
  console.warn(`${error.message}\nIl est conservé sous ${backup} ; les données de démonstration sont recréées.`);
  return openPlatform();
});
await (process.argv.includes("--dev") ? serveSources() : serveBuild());

const accounts = listDemoAccounts(platform.store)
  .filter(hasDemoPassword)
  .map(({ email, prenom }) => `${prenom?.padEnd(8)} ${email}`);
console.log(`
Application    http://127.0.0.1:${pagePort}
E-mails        ${platform.url}/outbox
Codes à six chiffres (noro)  ${platform.url}/authenticator

Comptes de démonstration, mot de passe « ${demoPassword} » :
  ${accounts.join("\n  ")}
`);
