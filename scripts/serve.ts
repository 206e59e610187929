import { build, createServer, preview } from "vite";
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

await startPlatform({ port: apiPort, dataFile });
await (process.argv.includes("--dev") ? serveSources() : serveBuild());

console.log(`
Brevantil      http://127.0.0.1:${pagePort}
Plateforme     http://127.0.0.1:${apiPort}
`);
