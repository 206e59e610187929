import { redirect } from "@/core/navigation/routeErrors";
import { useWifiRouteId } from "../useWifiRouteId";

const WifiSiteRedirectPage = () => redirect(`/espace/wifi?siteId=${useWifiRouteId("siteId")}`);

export default WifiSiteRedirectPage;
