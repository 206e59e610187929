import { readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";

/** In kB of compressed JavaScript, which a phone on a slow network waits for. */
const signInLimit = 170;
const pageLimit = 100;

const signInModules = ["src/account/signIn/AuthLayout.tsx", "src/account/signIn/ConnexionPage.tsx"];

const [folder = "dist"] = process.argv.slice(2);
const manifest = JSON.parse(readFileSync(join(folder, ".vite/manifest.json"), "utf8"));

/** A module and all that it imports at its top, down to the last. */
const withImports = (module, found = new Set()) => {
  if (!manifest[module]) throw new Error(`${module} n’a pas de fichier à lui dans ${folder}.`);
  if (!found.has(module)) {
    found.add(module);
    for (const imported of manifest[module].imports ?? []) withImports(imported, found);
  }
  return found;
};

const sizeOf = (modules) =>
  modules.reduce((total, module) => total + gzipSync(readFileSync(join(folder, manifest[module].file))).length, 0) /
  1000;

const entry = withImports(Object.keys(manifest).find((module) => manifest[module].isEntry));
const withoutEntry = (modules) => [...modules].filter((module) => !entry.has(module));

/** The entry knows every page and every layout, and fetches them when they are opened. */
const pages = new Set([...entry].flatMap((module) => manifest[module].dynamicImports ?? []));

const signIn = new Set([...entry, ...signInModules.flatMap((module) => [...withImports(module)])]);
const measures = [
  { name: "/connexion, en tout", size: sizeOf([...signIn]), limit: signInLimit },
  ...[...pages]
    .map((page) => ({ name: page, size: sizeOf(withoutEntry(withImports(page))), limit: pageLimit }))
    .sort((one, other) => other.size - one.size),
];

const describe = ({ name, size, limit }) => `${size.toFixed(1).padStart(6)} kB sur ${limit}  ${name}`;
const tooLarge = measures.filter(({ size, limit }) => size >= limit);

console.log(`JavaScript compressé :\n${measures.slice(0, 6).map(describe).join("\n")}`);
if (tooLarge.length > 0) {
  console.error(`Trop lourd :\n${tooLarge.map(describe).join("\n")}`);
  process.exit(1);
}
