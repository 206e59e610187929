import { redirect } from "@/core/navigation/routeErrors";

const MarketingIndexPage = () => redirect("/espace/marketing/campagnes");

export default MarketingIndexPage;
