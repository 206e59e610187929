import { redirect } from "@/core/navigation/routeErrors";

/** Station tariffs are set on the plans’ page. */
const StationTariffsRedirectPage = () => redirect("/espace/wifi/plans");

export default StationTariffsRedirectPage;
