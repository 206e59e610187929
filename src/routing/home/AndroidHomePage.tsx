/*
 * Loads the public modules and shows one of three things: the home page, a loading bubble, or a
 * 503 screen with a retry link. The retry has no handler of its own: the link navigates to "/",
 * the location gets a new key, and the catalogue starts afresh.
 */
import { RefreshCw } from "lucide-react";
import { useLocation } from "react-router";
import { Link } from "@/core/navigation/Link";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { StatusScreen } from "@/ui/page/status/StatusScreen";
import { usePublicModules } from "../usePublicModules";
import { HomeContent } from "./HomeContent";

/** The home page. A link to the page itself remounts it, which is how a failed load is retried. */
const AndroidHomePage = () => <HomeCatalogue key={useLocation().key} />;

/**
 * Kept apart from the page because the key has to sit on the component that holds the loading
 * state.
 */
const HomeCatalogue = () => {
  const { data: modules, error } = usePublicModules(5000);
  // Looked at before the error, so modules at hand win over a failure. An empty list counts as
  // loaded.
  if (modules) return <HomeContent modules={modules} />;
  if (!error) return <LoadingBubble label="Chargement des applications Brevantil" />;
  return (
    <StatusScreen
      code={503}
      label="Catalogue indisponible"
      title="Le catalogue est temporairement indisponible."
      description="Le catalogue rencontre un problème technique. Réessayez dans quelques instants."
      reference="ERREUR 503 · CATALOGUE"
      labelledBy="catalogue-unavailable-title"
      role="alert"
      action={
        <Link href="/" className="not-found-home btn-principal">
          <RefreshCw size={18} strokeWidth={1.75} aria-hidden />
          Réessayer
        </Link>
      }
    />
  );
};

export default AndroidHomePage;
