/*
 * Checks that an outage hides a module's pages without unmounting them. Each test types half a
 * note, reports an outage through the module availability store, brings the module back and looks
 * for the same text. The platform's answers are stubbed just before the step that asks for them.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { render } from "vitest-browser-react";
import { noteModuleAnswer, noteModuleUnreachable } from "@/core/api/moduleAvailability";
import { createQueryClient } from "@/core/api/queryClient";
import { ModuleHeaderProvider } from "@/ui/page/header/ModuleHeaderProvider";
import { ModuleShell } from "./ModuleShell";

const openNote = async () => {
  // Just the intervals are faked, so that a test can skip the wait between two checks, while the
  // timeouts that the assertions poll with still run.
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  await render(
    <MemoryRouter>
      <QueryClientProvider client={createQueryClient()}>
        <ModuleHeaderProvider>
          <ModuleShell moduleKey="crm" titre="CRM" tabs={[]}>
            <input aria-label="Note" />
          </ModuleShell>
        </ModuleHeaderProvider>
      </QueryClientProvider>
    </MemoryRouter>,
  );
  const note = page.getByLabelText("Note");
  // The text lives in the field alone, so a remount would lose it.
  await note.fill("à moitié écrit");
  return note;
};

test("an outage covers the page, and what was typed is there again after « Réessayer »", async () => {
  const note = await openNote();
  // The path ties the answer to crm, and the code in the body makes the outage a maintenance.
  await noteModuleAnswer("/api/crm/contacts", 503, async () => ({ error: { code: "moduleMaintenance" } }));
  await expect.element(page.getByText("CRM est temporairement en maintenance.")).toBeVisible();
  await expect.element(note).not.toBeVisible();

  // A failed retry keeps the page covered but changes the notice, from maintenance to a module
  // that doesn't answer.
  stubPlatform(() => refusal(502, "internalError"));
  const retry = page.getByRole("button", { name: "Réessayer" });
  await retry.click();
  await expect.element(page.getByText("CRM ne répond pas pour le moment.")).toBeVisible();

  stubPlatform(() => success({ available: true }));
  await retry.click();
  await expect.element(note).toBeVisible();
  await expect.element(note).toHaveValue("à moitié écrit");
});

// Faked intervals don't advance by themselves, so in the first row the return has to come from the
// online event.
test.each([
  ["the network returns", () => window.dispatchEvent(new Event("online"))],
  ["some seconds have passed", () => vi.advanceTimersByTime(5000)],
])("a page that loads nothing is back once %s", async (_when, pass) => {
  const note = await openNote();
  noteModuleUnreachable("/api/crm/contacts");
  await expect.element(note).not.toBeVisible();
  // Stubbed before pass(), which may start the check at once.
  stubPlatform(() => success({ available: true }));
  pass();
  await expect.element(note).toBeVisible();
  await expect.element(note).toHaveValue("à moitié écrit");
  // Filling the note had left the focus in it; it has to return with the page.
  await expect.element(note).toHaveFocus();
});
