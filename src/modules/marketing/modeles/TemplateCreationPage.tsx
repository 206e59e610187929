import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { marketingApi } from "../marketingApi";
import { MarketingTemplateEditor, templateLibraryPath } from "./MarketingTemplateEditor";

const TemplateCreationPage = () => {
  const categories = useEspaceQuery(["marketing", "categories"], marketingApi.categories);
  return (
    <PageHeader
      titre="Créer un modèle d’email"
      infos="Rédigez et mettez en forme un email à réutiliser dans vos campagnes."
      backHref={templateLibraryPath}
    >
      <QueryView
        query={categories}
        loading="Chargement des catégories de modèles"
        errorTitle="Chargement des catégories de modèles impossible"
      >
        {(rows) => <MarketingTemplateEditor template={null} categories={rows} />}
      </QueryView>
    </PageHeader>
  );
};

export default TemplateCreationPage;
