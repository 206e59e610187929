import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { Activity, StrictMode } from "react";
import { expect, onTestFinished, test, vi } from "vitest";
import { page } from "vitest/browser";
import type { MarketingTemplate, TemplateInput } from "../../records/template";
import { EmailTemplateEditor } from "./EmailTemplateEditor";
import type { EmailWidget } from "./emailWidget";
import HostedEmailWidget from "./HostedEmailWidget";

const button = (name: string) => page.getByRole("button", { name, exact: true });

const templateOf = (html: string, name = "Offre"): MarketingTemplate => ({
  ...{ templateId: 1, name, subject: "Bonjour", categoryId: null, categoryName: null, version: 1 },
  ...{ status: "published", html, designJson: { source: html }, variables: ["contact.email"] },
});

const renderEditor = async (html: string) => {
  const template = templateOf(html);
  const latestTemplate = vi.fn(async () => template);
  const onSaveTemplate = vi.fn<(input: TemplateInput, creationId: string) => Promise<MarketingTemplate>>(
    async () => template,
  );
  const handlers = { latestTemplate, onSaveTemplate, onSaved: vi.fn() };
  const inPane = (mode: "visible" | "hidden") => (
    <StrictMode>
      <Activity mode={mode}>
        <EmailTemplateEditor
          {...handlers}
          template={template}
          categories={[]}
          subtitle=""
          onPreviewTemplate={async (content) => content}
        />
      </Activity>
    </StrictMode>
  );
  const { rerender } = await renderInEspace(inPane("visible"));
  await expect.element(page.getByLabelText("Contenu HTML")).toHaveValue(html);
  const hideAndShow = async () => {
    await rerender(inPane("hidden"));
    await rerender(inPane("visible"));
  };
  return { ...handlers, hideAndShow };
};

test("an empty e-mail is refused aloud, and a draft is saved with what the widget exports", async () => {
  const { onSaveTemplate, onSaved } = await renderEditor("<p>Avant</p>");
  await page.getByLabelText("Contenu HTML").fill(" ");
  await button("Publier").click();
  await expect.element(page.getByText("Le contenu de l’email est vide.")).toBeVisible();

  await page.getByLabelText("Contenu HTML").fill("Pour ");
  await button("contact.email").click();
  await button("Objet").click();
  await button("Brouillon").click();
  await expect.poll(() => onSaved).toHaveBeenCalledOnce();
  expect(onSaveTemplate.mock.calls.map(([input]) => input)).toEqual([
    {
      name: "Offre",
      subject: "Bonjour {{contact.email}}",
      categoryId: null,
      status: "draft",
      html: "Pour {{contact.email}}",
      designJson: { source: "Pour {{contact.email}}" },
      variables: ["{{contact.email}}"],
      changeNote: "Enregistrement depuis l’éditeur visuel",
    },
  ]);
});

test("an e-mail that a colleague changed stays, unless it was changed here too and saved twice", async () => {
  const { latestTemplate, onSaveTemplate, hideAndShow } = await renderEditor("<p>Avant</p>");
  latestTemplate.mockResolvedValue(templateOf("<p>Collègue</p>"));
  const savedEmail = () => {
    const input = onSaveTemplate.mock.lastCall?.[0];
    return input && [input.name, input.html, input.designJson.source];
  };
  await page.getByLabelText("Nom").fill("Promotion");
  await button("Publier").click();
  await expect.poll(savedEmail).toEqual(["Promotion", "<p>Collègue</p>", "<p>Collègue</p>"]);

  latestTemplate.mockResolvedValue(templateOf("<p>Encore</p>", "Promotion"));
  await page.getByLabelText("Contenu HTML").fill("<p>Ici</p>");
  await hideAndShow();
  await button("Publier").click();
  await expect.element(page.getByText("Quelqu’un a changé cette valeur")).toBeVisible();
  expect(onSaveTemplate).toHaveBeenCalledOnce();
  await button("Publier").click();
  await expect.poll(savedEmail).toEqual(["Promotion", "<p>Ici</p>", "<p>Ici</p>"]);
});

test("every frame that shows a template is fully sandboxed", async () => {
  await renderEditor("<script>parent.document.title = 'ran'</script>");
  await button("Prévisualiser").click();
  await expect.element(page.getByTitle("Aperçu sur téléphone")).toBeVisible();
  expect([...document.querySelectorAll("iframe")].map((frame) => frame.getAttribute("sandbox"))).toEqual(["", "", ""]);
});

test("the hosted editor gets its options, and is handed over only once it is ready", async () => {
  const listeners = new Map<string, () => void>();
  const editor = {
    addEventListener: (event: string, listener: () => void) => listeners.set(event, listener),
    loadDesign: vi.fn(),
    exportHtml: (answer: (result: object) => void) => answer({ design: { body: 2 }, html: "<p>Oui</p>" }),
    saveDesign: (answer: (design: object) => void) => answer({ body: 2 }),
    destroy: vi.fn(),
  };
  const createEditor = vi.fn(() => editor);
  vi.stubGlobal("unlayer", { createEditor });
  // The package fetches its script unless the page has it; a script of this type is never fetched.
  const script = Object.assign(document.createElement("script"), { type: "text/plain" });
  script.src = "https://editor.unlayer.com/embed.js?2";
  document.head.append(script);
  onTestFinished(() => script.remove());

  const widgets: EmailWidget[] = [];
  const onEdit = vi.fn();
  const mergeTags = { a: { name: "A", value: "{{a}}", sample: "{{a}}" } };
  await renderInEspace(
    <StrictMode>
      <HostedEmailWidget {...{ mergeTags, onEdit }} projectId={12} onReady={(widget) => widgets.push(widget)} />
    </StrictMode>,
  );
  await expect.poll(() => listeners.has("editor:ready")).toBe(true);
  expect(createEditor).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ displayMode: "email", mergeTags, projectId: 12 }),
  );
  expect(widgets).toEqual([]);

  listeners.get("editor:ready")?.();
  widgets[0]?.loadDesign({ body: 1 });
  expect(editor.loadDesign).toHaveBeenCalledWith({ body: 1 });
  listeners.get("design:updated")?.();
  expect(onEdit).toHaveBeenCalledExactlyOnceWith({ body: 2 });
  expect(await widgets[0]?.exportHtml()).toEqual({ design: { body: 2 }, html: "<p>Oui</p>" });
});
