import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { marketingApi } from "../marketingApi";
import { MarketingTemplateEditor, templateLibraryPath } from "./MarketingTemplateEditor";

const loadEdition = async (templateId: number | null) => {
  if (templateId === null) throw new Error("Ce modèle n’existe pas.");
  const [{ template }, categories] = await Promise.all([marketingApi.template(templateId), marketingApi.categories()]);
  if (!template) throw new Error("marketing_template_response_required");
  return { template, categories };
};

const TemplateEditionPage = () => {
  const templateId = useRouteId("templateId");
  const edition = useEspaceQuery(["marketing", "template", templateId], () => loadEdition(templateId), {
    noCache: true,
  });
  return (
    <PageHeader
      titre="Modifier le modèle d’email"
      infos="Ajustez le contenu et la présentation de ce modèle pour vos prochains envois."
      backHref={templateLibraryPath}
    >
      <QueryView
        query={edition}
        loading="Chargement du modèle email"
        errorTitle="Chargement du modèle email impossible"
      >
        {(loaded) => <MarketingTemplateEditor {...loaded} />}
      </QueryView>
    </PageHeader>
  );
};

export default TemplateEditionPage;
