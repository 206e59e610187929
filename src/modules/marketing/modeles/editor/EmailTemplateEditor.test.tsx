import { renderInEspace } from "@tests/helpers/components/renderInEspace";
import { StrictMode } from "react";
import { expect, onTestFinished, test, vi } from "vitest";
import { page } from "vitest/browser";
import type { MarketingTemplate } from "../../records/template";
import { EmailTemplateEditor } from "./EmailTemplateEditor";
import type { EmailWidget } from "./emailWidget";
import HostedEmailWidget from "./HostedEmailWidget";

const button = (name: string) => page.getByRole("button", { name, exact: true });

const renderEditor = async (html: string) => {
  const template: MarketingTemplate = {
    ...{ templateId: 1, name: "Offre", subject: "Bonjour", categoryId: null, categoryName: null, version: 1 },
    ...{ status: "published", html, designJson: { source: html }, variables: ["contact.email"] },
  };
  const handlers = { onSaveTemplate: vi.fn(async () => {}), onSaved: vi.fn() };
  await renderInEspace(
    <StrictMode>
      <EmailTemplateEditor
        {...handlers}
        template={template}
        categories={[]}
        subtitle=""
        onPreviewTemplate={async (content) => content}
      />
    </StrictMode>,
  );
  await expect.element(page.getByLabelText("Contenu HTML")).toHaveValue(html);
  return handlers;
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
  expect(onSaveTemplate).toHaveBeenCalledExactlyOnceWith({
    name: "Offre",
    subject: "Bonjour {{contact.email}}",
    categoryId: null,
    status: "draft",
    html: "Pour {{contact.email}}",
    designJson: { source: "Pour {{contact.email}}" },
    variables: ["{{contact.email}}"],
    changeNote: "Enregistrement depuis l'editeur visuel",
  });
});

test("every frame that shows a template is fully sandboxed", async () => {
  await renderEditor("<script>parent.document.title = 'ran'</script>");
  await button("Previsualiser").click();
  await expect.element(page.getByTitle("Apercu mobile")).toBeVisible();
  expect([...document.querySelectorAll("iframe")].map((frame) => frame.getAttribute("sandbox"))).toEqual(["", "", ""]);
});

test("the hosted editor gets its options, and is handed over only once it is ready", async () => {
  const listeners = new Map<string, () => void>();
  const editor = {
    addEventListener: (event: string, listener: () => void) => listeners.set(event, listener),
    loadDesign: vi.fn(),
    exportHtml: (answer: (result: object) => void) => answer({ design: { body: 2 }, html: "<p>Oui</p>" }),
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
  const mergeTags = { a: { name: "A", value: "{{a}}", sample: "{{a}}" } };
  await renderInEspace(
    <StrictMode>
      <HostedEmailWidget mergeTags={mergeTags} projectId={12} onReady={(widget) => widgets.push(widget)} />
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
  expect(await widgets[0]?.exportHtml()).toEqual({ design: { body: 2 }, html: "<p>Oui</p>" });
});
