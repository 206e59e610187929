import { redirect } from "@/core/navigation/routes/routeErrors";

const MarketingIndexPage = () => redirect("/espace/marketing/campagnes");

export default MarketingIndexPage;
