/*
 * Mounts a button wired to the download hook and checks outcomes that yield no PDF. A local draft
 * navigates to sign-in or to the workspace choice, depending on the session, and carries the path
 * back to its page. A CV that is unsaved or has a blank name shows its error sentence on the page.
 */
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { stubBridge } from "@tests/helpers/components/stubBridge";
import { hanta } from "@tests/helpers/components/testPerson";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { openLink } from "@/core/navigation/openLink";
import { tasmioSignInPath, tasmioWorkspaceChoicePath } from "@/core/navigation/tasmioPublicAccess";
import type { StoredCv } from "../records/cv";
import { useDownloadCv } from "./useDownloadCv";

// A spy still runs the real function, so the draft test replaces it to keep the browser on the
// page.
vi.mock("@/core/navigation/openLink", { spy: true });

const DownloadButton = ({ dataCv }: { dataCv: StoredCv }) => {
  const { downloadCv } = useDownloadCv();
  return (
    <button type="button" onClick={() => downloadCv({ dataCv, resolveCvRootElement: () => document.body })}>
      PDF
    </button>
  );
};

const draftPath = "/espace/tasmio/apercu/cv/local-1?zoom=1";

test.each([
  [null, tasmioSignInPath],
  [hanta, tasmioWorkspaceChoicePath],
])("a local draft leads to a workspace, and from there back to its page (%#)", async (utilisateur, pathFor) => {
  stubBridge(() => `https://brevantil.test${draftPath}`);
  vi.mocked(openLink)
    .mockReset()
    .mockImplementation(() => {});
  await renderInEspace(<DownloadButton dataCv={{ id: "local-1" }} />, { utilisateur });
  await page.getByRole("button", { name: "PDF" }).click();
  expect(vi.mocked(openLink).mock.lastCall?.[0]).toBe(pathFor(draftPath));
});

// The first CV has no `id` and stops before its payload is built. The second has a valid one, but
// its name is a single space, empty once trimmed.
test.each([
  [{ content: { nom: "Rakoto" } }, "Le CV doit être enregistré avant son export PDF."],
  [{ id: 1, content: { nom: " " }, render: {} }, "Le nom du CV est requis pour télécharger le PDF."],
])("a CV that can’t be exported says why (%#)", async (dataCv, sentence) => {
  await renderInEspace(<DownloadButton dataCv={dataCv} />);
  await page.getByRole("button", { name: "PDF" }).click();
  await expect.element(page.getByText(sentence)).toBeVisible();
});
