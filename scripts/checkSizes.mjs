import { readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";

/** In kB of gzipped JavaScript, which a phone on a slow network waits for. */
const signInLimit = 170;
const pageLimit = 100;

const signInModules = ["src/account/signIn/AuthLayout", "src/account/signIn/ConnexionPage"];

const [folder = "dist"] = process.argv.slice(2);
const manifest = JSON.parse(readFileSync(join(folder, ".vite/manifest.json"), "utf8"));

/** The scripts of a module: its own and those that it imports at its top, all the way down. */
const scriptsOf = (key, found = new Set()) => {
  const { file, imports = [] } = manifest[key];
  if (!found.has(file)) {
    found.add(file);
    for (const imported of imports) scriptsOf(imported, found);
  }
  return found;
};

const sizeOf = (scripts) =>
  scripts.reduce((total, script) => total + gzipSync(readFileSync(join(folder, script))).length / 1000, 0);

const entryScripts = scriptsOf(Object.keys(manifest).find((key) => manifest[key].isEntry));

/** What a page or a layout adds to the scripts that every page has. */
const ownScriptsOf = (module) => {
  const key = Object.keys(manifest).find((known) => known.startsWith(`${module}.`));
  if (!key) throw new Error(`${module} n’a pas de fichier à lui dans ${folder}.`);
  return [...scriptsOf(key)].filter((script) => !entryScripts.has(script));
};

const routes = readFileSync("src/routing/routes.ts", "utf8");
const routedModules = Array.from(routes.matchAll(/import\("(?:@|(\.))\/(.+?)"\)/g), ([, isBeside, path]) =>
  isBeside ? `src/routing/${path}` : `src/${path}`,
);

const measures = [
  {
    name: "/connexion, en tout",
    size: sizeOf([...new Set([...entryScripts, ...signInModules.flatMap(ownScriptsOf)])]),
    limit: signInLimit,
  },
  ...routedModules
    .map((module) => ({ name: module, size: sizeOf(ownScriptsOf(module)), limit: pageLimit }))
    .sort((one, other) => other.size - one.size),
];

const describe = ({ name, size, limit }) => `${size.toFixed(1).padStart(6)} kB sur ${limit}  ${name}`;
const tooLarge = measures.filter(({ size, limit }) => size >= limit);

console.log(`JavaScript compressé :\n${measures.slice(0, 6).map(describe).join("\n")}`);
if (tooLarge.length > 0) {
  console.error(`Trop lourd :\n${tooLarge.map(describe).join("\n")}`);
  process.exit(1);
}
