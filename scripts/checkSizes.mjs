import { readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";

/** In kB of compressed JavaScript, which a phone on a slow network waits for. */
const signInLimit = 170;
const frameLimit = 80;
const pageLimit = 100;

const authFrame = ["src/account/signIn/AuthLayout.tsx"];
const workspaceFrame = ["src/workspace/frame/EspaceRouteLayout.tsx"];
const moduleFrame = [
  ...workspaceFrame,
  "src/workspace/modules/createModuleRoutes.tsx",
  "src/workspace/modules/ModuleLayout.tsx",
];
const accountFrame = ["src/account/frame/AccountLayout.tsx"];

/** The frame that is already loaded when a page opens, by the page's path. The first match decides; others have none. */
const framesByPath = [
  [/^src\/account\/(signIn|password|invitations|registration)\//, authFrame],
  [/^src\/account\/|\/PersonalMessagesPage/, accountFrame],
  [/^src\/workspace\/|^src\/business\/|^src\/messaging\/(contacts|pages|.*\/Espace)/, workspaceFrame],
];

const [folder = "dist"] = process.argv.slice(2);
const manifest = JSON.parse(readFileSync(join(folder, ".vite/manifest.json"), "utf8"));

/** The given chunks with all that they import statically, however deep. */
const withImports = (chunks, found = new Set()) => {
  for (const chunk of chunks) {
    if (!manifest[chunk]) throw new Error(`${chunk} n’a pas de fichier à lui dans ${folder}.`);
    if (found.has(chunk)) continue;
    found.add(chunk);
    withImports(manifest[chunk].imports ?? [], found);
  }
  return found;
};

const gzippedSizes = new Map();
const sizeOfChunk = (chunk) => {
  if (!gzippedSizes.has(chunk))
    gzippedSizes.set(chunk, gzipSync(readFileSync(join(folder, manifest[chunk].file))).length);
  return gzippedSizes.get(chunk) / 1000;
};

/** What opening these chunks adds to those already loaded. */
const sizeOf = (chunks, alreadyLoaded = []) => {
  const loaded = withImports(alreadyLoaded);
  return [...withImports(chunks)].reduce((total, chunk) => total + (loaded.has(chunk) ? 0 : sizeOfChunk(chunk)), 0);
};

const lazyImportsOf = (chunks) => [...new Set(chunks.flatMap((chunk) => manifest[chunk].dynamicImports ?? []))];

const entry = Object.keys(manifest).find((chunk) => manifest[chunk].isEntry);
const frames = {
  "cadre du compte": accountFrame,
  "cadre de l’espace": workspaceFrame,
  "cadre d’un module": moduleFrame,
};
const frameChunks = Object.values(frames).flat();
const lazyFromEntry = lazyImportsOf([...withImports([entry])]).filter((chunk) => !frameChunks.includes(chunk));
const moduleTables = lazyFromEntry.filter((chunk) => chunk.endsWith("/pages.ts"));
if (moduleTables.length === 0)
  throw new Error("Aucun pages.ts n’a de fichier à lui : les modules ne sont pas mesurés.");

const measurePage = (page, frame) => ({ name: page, size: sizeOf([page], [entry, ...frame]), limit: pageLimit });
/** A page that chooses between other pages loads them on demand: it is also measured with each of them. */
const measureModulePage = (page) =>
  [page, ...lazyImportsOf([page]).filter((chunk) => chunk.endsWith("Page.tsx"))].map((shown) => ({
    name: shown,
    size: sizeOf([page, shown], [entry, ...moduleFrame]),
    limit: pageLimit,
  }));
const pages = [
  ...lazyFromEntry.map((page) => measurePage(page, framesByPath.find(([path]) => path.test(page))?.[1] ?? [])),
  ...lazyImportsOf(moduleTables).flatMap(measureModulePage),
].sort((one, other) => other.size - one.size);

const measures = [
  {
    name: "/connexion, en tout",
    size: sizeOf([entry, ...authFrame, "src/account/signIn/ConnexionPage.tsx"]),
    limit: signInLimit,
  },
  ...Object.entries(frames).map(([name, frame]) => ({ name, size: sizeOf(frame, [entry]), limit: frameLimit })),
  ...pages,
];

const describe = ({ name, size, limit }) => `${size.toFixed(1).padStart(6)} kB sur ${limit}  ${name}`;
const tooLarge = measures.filter(({ size, limit }) => size >= limit);

console.log(`JavaScript compressé :\n${measures.slice(0, 10).map(describe).join("\n")}`);
if (tooLarge.length > 0) {
  console.error(`Trop lourd :\n${tooLarge.map(describe).join("\n")}`);
  process.exit(1);
}
