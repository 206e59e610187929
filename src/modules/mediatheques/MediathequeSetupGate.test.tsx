import { refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { activeModuleOf, bootstrapOf } from "@tests/helpers/components/testEspaces";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { ModuleHeaderProvider } from "@/ui/page/header/ModuleHeaderProvider";
import { MediathequeSetupGate } from "./MediathequeSetupGate";

test("the catalogue is checked every 5 s until a computer is associated, and no failure changes the page", async () => {
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  const answers = [
    { answer: refusal(500, "internalError"), shown: "Configuration indisponible" },
    { answer: success({ hasAssociatedSoftware: false }), shown: "Vérifier la connexion" },
    { answer: refusal(500, "internalError"), shown: "Vérifier la connexion" },
    { answer: success({ hasAssociatedSoftware: true }), shown: "Le catalogue" },
  ];
  let next = 0;
  const requests = stubPlatform(() => answers[next++]?.answer ?? expect.fail());
  await renderInEspace(
    <ModuleHeaderProvider>
      <MediathequeSetupGate>Le catalogue</MediathequeSetupGate>
    </ModuleHeaderProvider>,
    { url: "/espace/mediatheques/", bootstrap: bootstrapOf(1, [activeModuleOf(1, "mediatheques")]) },
  );

  for (const [index, { shown }] of answers.entries()) {
    await expect.poll(() => requests.length).toBe(index + 1);
    await expect.element(page.getByText(shown)).toBeVisible();
    vi.advanceTimersByTime(5000);
  }
  expect(requests).toHaveLength(answers.length);
});
