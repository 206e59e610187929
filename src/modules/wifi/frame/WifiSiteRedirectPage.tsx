/*
 * Redirects a site's own address to the Wi-Fi home page, with its id in the query.
 */
import { redirect } from "@/core/navigation/routes/routeErrors";
import { useWifiRouteId } from "../useWifiRouteId";

const WifiSiteRedirectPage = () => redirect(`/espace/wifi?siteId=${useWifiRouteId("siteId")}`);

export default WifiSiteRedirectPage;
