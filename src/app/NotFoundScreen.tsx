import { StatusScreen } from "@/ui/page/status/StatusScreen";
import { HomeLink } from "./HomeLink";

/** Shown for a URL that matches no route. */
export const NotFoundScreen = () => (
  <StatusScreen
    code={404}
    label="Oups, un détour imprévu"
    title="Cette page est introuvable."
    description="Vérifiez l’adresse ou retournez à l’accueil pour retrouver vos outils Brevantil."
    labelledBy="mobile-not-found-title"
    action={<HomeLink />}
  />
);
