/*
 * Shows one of four screens for the module key in the address: a loading bubble, a 503 screen with
 * a new try, the published module, or a 404 screen. The key is looked up in the public catalogue,
 * and the list handed down by the calling page has to contain it too. `variant` goes through to
 * PublishedModule untouched.
 */
import { Link } from "@/core/navigation/Link";
import { useRouteParams } from "@/core/navigation/routerHooks";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { Button } from "@/ui/buttons/Button";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { StatusScreen } from "@/ui/page/status/StatusScreen";
import { usePublicModules } from "../usePublicModules";
import { PublishedModule } from "./PublishedModule";

type AndroidModuleLandingPageProps = { moduleKeys: readonly ModuleKey[]; variant: "landing" | "features" };

/** The page of the module that the address names, for everybody, as long as the platform publishes it. */
export const AndroidModuleLandingPage = ({ moduleKeys, variant }: AndroidModuleLandingPageProps) => {
  const { moduleKey } = useRouteParams();
  const { data: modules, error, refetch } = usePublicModules();

  // Only with neither data nor error is the catalogue still on its way. Data wins over an error:
  // when `modules` is there, an error beside it doesn't take the page away.
  if (!modules && !error) return <LoadingBubble label="Chargement de l’application" />;
  if (!modules)
    return (
      <StatusScreen
        code={503}
        label="Catalogue indisponible"
        title="Cette application ne peut pas être chargée."
        description="Vérifiez votre connexion, puis réessayez."
        reference="ERREUR 503 · CATALOGUE"
        labelledBy="android-module-catalogue-error"
        role="alert"
        action={
          <Button look="main" className="not-found-home" onClick={() => refetch()}>
            Réessayer
          </Button>
        }
      />
    );

  // Both conditions have to hold: a module that is published but missing from `moduleKeys`, or
  // listed there but not published, ends on the 404 screen.
  const module = modules.find(({ codeModule }) => codeModule === moduleKey && moduleKeys.includes(codeModule));
  if (module) return <PublishedModule module={module} modules={modules} variant={variant} />;
  return (
    <StatusScreen
      code={404}
      label="Application indisponible"
      title="Cette application n’est pas disponible."
      description="Elle a peut-être été retirée du catalogue publié."
      labelledBy="android-module-unavailable"
      role="alert"
      action={
        <Link href="/" className="not-found-home btn-principal">
          Retour à l’accueil
        </Link>
      }
    />
  );
};
