import { LayoutTemplate, Plus } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { Form } from "@/ui/form/Form";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { MenuModal } from "@/ui/menu/MenuModal";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { showToast } from "@/ui/toasts/showToast";
import { MarketingPageLayout } from "../frame/MarketingPageLayout";
import { statusColumn } from "../frame/statusColumn";
import { marketingApi } from "../marketingApi";
import { useMarketingTemplates } from "../marketingQueries";
import { categoryInputSchema, type MarketingTemplate, templateStatusWords } from "../records/template";
import { EmailFrame } from "./EmailFrame";
import { EmailPreviewModal } from "./EmailPreviewModal";

const countTemplates = (count: number) =>
  count > 1 ? `${count} modèles réutilisables` : `${count} modèle réutilisable`;

const TemplateLibraryPage = () => {
  const { search, setSearch, debouncedSearch } = useListState({ inUrl: true });
  const templates = useMarketingTemplates(debouncedSearch);

  const newLink = (
    <WorkspaceLink href="/espace/marketing/templates/new" title="Nouveau modèle" className="btn-principal">
      <Plus size={20} strokeWidth={1.75} aria-hidden />
      <ShortLabel>Nouveau modèle</ShortLabel>
    </WorkspaceLink>
  );
  return (
    <PageHeader
      titre="Modèles d’emails"
      infos="Préparez des messages réutilisables pour vos campagnes."
      action={newLink}
    >
      <MarketingPageLayout search={search} onSearchChange={setSearch} queries={[templates]}>
        <section className="flex flex-col gap-3">
          <SectionHeader
            titre="Bibliothèque de modèles"
            infos={templates.data ? countTemplates(templates.data.length) : ""}
            repeatsPageTitle
            action={<CategoryForm />}
          />
          <QueryView
            query={templates}
            loading="Chargement des modèles"
            empty={
              <EmptyState
                isSearch={Boolean(search)}
                icon={LayoutTemplate}
                titre="Aucun modèle"
                text="Créez un modèle d’email pour lancer vos campagnes."
              />
            }
          >
            {(rows) => <TemplateTable rows={rows} />}
          </QueryView>
        </section>
      </MarketingPageLayout>
    </PageHeader>
  );
};

const newCategory = { name: "", description: null, color: null };

const CategoryForm = () => {
  const form = useSchemaForm(categoryInputSchema, newCategory, {
    latest: undefined,
    submit: marketingApi.createCategory,
    success: "Catégorie créée.",
    failure: "marketing_category_unexpected_error",
    invalidates: [["marketing"]],
    onSuccess: (): void => form.reset(),
  });
  return (
    <Form form={form} className="grid grid-cols-[minmax(0,1fr)_auto] items-start gap-2">
      <TextField
        form={form}
        name="name"
        mode="floating"
        aria-label="Nouvelle catégorie"
        placeholder="Nouvelle catégorie"
      />
      <Button type="submit" icon={Plus} busy={form.isSending}>
        Catégorie
      </Button>
    </Form>
  );
};

const columns: FtTableColumn<MarketingTemplate>[] = [
  { key: "name", header: "Nom", render: ({ name }) => <strong className="font-semibold">{name}</strong> },
  { key: "subject", header: "Objet", label: "", render: ({ subject }) => subject },
  { key: "category", header: "Catégorie", label: "", render: ({ categoryName }) => categoryName ?? "Sans catégorie" },
  statusColumn(templateStatusWords),
  { key: "version", header: "Version", isNumber: true, isKeyFigure: false, render: ({ version }) => version },
];

const TemplateTable = ({ rows }: { rows: MarketingTemplate[] }) => {
  const router = useWorkspaceRouter();
  const [previewHtml, setPreviewHtml] = useState<string | null>(null);

  const edit = ({ templateId }: MarketingTemplate) => router.push(`/espace/marketing/templates/${templateId}/edit`);
  const preview = ({ html }: MarketingTemplate) =>
    html.trim() ? setPreviewHtml(html) : showToast("error", "Ce modèle n’a pas encore de contenu.");
  const remove = useAction(({ templateId }: MarketingTemplate) => marketingApi.deleteTemplate(templateId), {
    confirm: ({ name }) => ({
      title: "Supprimer ce modèle ?",
      text: `Les envois automatiques qui utilisent «\u00a0${name}\u00a0» s’arrêteront. Les campagnes gardent leur copie.`,
      confirmButtonText: "Supprimer",
      danger: true,
    }),
    success: "Modèle supprimé.",
    failure: "marketing_template_delete_unexpected_error",
    invalidates: [["marketing"]],
    keyOf: ({ templateId }) => templateId,
  });

  const menuColumn: FtTableColumn<MarketingTemplate> = {
    key: "actions",
    header: "Actions",
    render: (template) => (
      <MenuModal
        ariaLabel={`Actions pour ${template.name}`}
        placement="bottom-right"
        items={[
          { label: "Éditer", onClick: () => edit(template) },
          { label: "Aperçu", onClick: () => preview(template) },
          { label: "Supprimer", danger: true, onClick: () => remove.run(template) },
        ]}
      />
    ),
  };
  return (
    <>
      <FtTable rows={rows} columns={[...columns, menuColumn]} getRowKey={({ templateId }) => templateId} />
      {previewHtml !== null && (
        <EmailPreviewModal titre="Aperçu email" onClose={() => setPreviewHtml(null)}>
          <EmailFrame title="Contenu du modèle" html={previewHtml} height={420} className="flex-1" />
        </EmailPreviewModal>
      )}
    </>
  );
};

export default TemplateLibraryPage;
