import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { marketingApi } from "./marketingApi";

// The queries that several of the module’s pages share.

export const useMarketingTemplates = (search = "") =>
  useEspaceQuery(["marketing", "templates", search], () => marketingApi.templates(search), { keepPrevious: true });

export const useMarketingAudiences = () => useEspaceQuery(["marketing", "audiences"], marketingApi.audiences);
