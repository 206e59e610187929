import { redirect } from "@/core/navigation/routes/routeErrors";

/** Station tariffs are set on the plans’ page. */
const StationTariffsRedirectPage = () => redirect("/espace/wifi/plans");

export default StationTariffsRedirectPage;
