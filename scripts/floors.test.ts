import { spawnSync } from "node:child_process";
import { cpSync, mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join, resolve } from "node:path";
import { expect, onTestFinished, test } from "vitest";

const refusedImports = [
  ["routing", "@/app/AppRoot"],
  ["cv", "@/modules/crm/crmApi"],
  ["modules/crm", "@/modules/rh/records/offre"],
  ["modules/crm", "@/business/ventes/devis/DevisPage"],
  ["modules/crm", "@/core/navigation/Link"],
  ["billing", "@/cv/editing/contextCv"],
  ["business/ventes", "@/billing/TarifsPlans"],
  ["business/ventes", "@/core/navigation/routerHooks"],
  ["documents/pdf", "@/business/partenaires/FormulairePartenaire"],
  ["account", "@/documents/preview/DocumentPreview"],
  ["account", "@/cv/editing/contextCv"],
  ["workspace/frame", "@/account/frame/AccountNav"],
  ["messaging/chat", "@/workspace/modules/ModuleLogo"],
  ["ui/page", "@/messaging/chat/ChatCard"],
  ["core/api", "@/ui/buttons/Button"],
  ["core/records", "react"],
  ["core/records", "@/documents/records/cv"],
  ["business/inventaire/records", "@/core/api/apiClient"],
  ["core/values", "@/core/api/apiClient"],
  ["../platform/areas", "@/ui/buttons/Button"],
] as const;

const allowedImports = [
  ["routing", "@/business/produits/ProductsPage"],
  ["cv", "@/modules/rh/records/offre"],
  ["account", "@/cv/editing/transferLocalDraftToWorkspace"],
  ["modules/crm", "@/business/partenaires/FormulairePartenaire"],
  ["modules/crm/records", "@/business/records/partner"],
  ["business/inventaire/records", "@/core/records/inputs"],
  ["business/inventaire/records", "@/core/values/clamp"],
  ["../platform/areas", "@/business/records/partner"],
  ["../platform/areas", "@/core/values/clamp"],
  ["../platform/areas", "@/documents/model/escapeHtml"],
] as const;

test("the linter refuses an import that goes up or across, save the named exceptions", () => {
  const project = mkdtempSync(join(tmpdir(), "brevantil-floors-"));
  onTestFinished(() => rmSync(project, { recursive: true }));
  cpSync("biome.json", join(project, "biome.json"));
  const cases = [...refusedImports, ...allowedImports];
  cases.forEach(([folder, target], index) => {
    mkdirSync(join(project, "src", folder), { recursive: true });
    writeFileSync(join(project, "src", folder, `case${index}.ts`), `export const load = () => import("${target}");\n`);
  });

  const options = ["--vcs-enabled=false", "--reporter=github", "--max-diagnostics=none"];
  const { stdout } = spawnSync(resolve("node_modules/.bin/biome"), ["lint", ...options], {
    cwd: project,
    encoding: "utf8",
  });
  const isRefused = (index: number) => new RegExp(`noRestrictedImports.*case${index}\\.ts`).test(stdout);
  expect(cases.filter((_case, index) => isRefused(index))).toEqual(refusedImports);
});

const floorOf = (file: string) => file.match(/^src\/(modules\/)?[^/]+/)?.[0];

test("an import that leaves its floor is written with @/, where the linter sees it", () => {
  const files = readdirSync("src", { recursive: true, encoding: "utf8" }).filter((file) => /\.tsx?$/.test(file));
  const hiddenImports = files
    .map((file) => join("src", file))
    .flatMap((file) =>
      [...readFileSync(file, "utf8").matchAll(/(?:from |import ?\(?)"(\.\.\/[^"]+)"/g)]
        .filter(([, target = ""]) => floorOf(join(dirname(file), target)) !== floorOf(file))
        .map(([, target]) => `${file}: ${target}`),
    );
  expect(hiddenImports).toEqual([]);
});
