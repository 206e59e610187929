/*
 * Lays out the account menu as a column of cards: one per destination, each pushing its route,
 * then one that signs the user out. Signing out goes through `useAction`, which supplies the
 * pending state for the loading bubble and turns an error into a message. The user leaves for the
 * home page only once `logout` has confirmed the sign-out.
 */
import { Building2, Link2, LogOut, ShieldCheck, UserRound } from "lucide-react";
import { pushApplicationRoute, replaceApplicationRoute } from "@/core/navigation/applicationNavigation";
import { useRouter } from "@/core/navigation/routerHooks";
import { useAuth } from "@/core/session/contextAuthentification";
import { useAction } from "@/ui/data/useAction";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";

/**
 * Shown in this order. `href` is both the route to push and the React key, so two entries must not
 * share one.
 */
const destinations = [
  {
    titre: "Liaisons",
    infos: "Associez votre compte Facebook à Brevantil.",
    href: "/comptes/liaisons",
    icon: Link2,
  },
  {
    titre: "Profil personnel",
    infos: "Modifiez votre identité, votre téléphone et vos informations personnelles.",
    href: "/comptes/profil",
    icon: UserRound,
  },
  {
    titre: "Sécurité et sessions",
    infos: "Gérez le mot de passe, le second facteur et les appareils connectés.",
    href: "/comptes/securite",
    icon: ShieldCheck,
  },
  {
    titre: "Espaces",
    infos: "Créez, sélectionnez et ouvrez vos espaces de travail.",
    href: "/espace",
    icon: Building2,
  },
];

/** The ways to everything about the account, and out of it. */
const AccountManagementPage = () => {
  const router = useRouter();
  const { logout } = useAuth();
  // There are two ways of staying signed in: a rejected `logout` shows the failure text, while a
  // falsy result merely keeps the user on this page.
  const signOut = useAction(logout, {
    failure: (error) => getErrorMessage(error, "La déconnexion n’a pas abouti. Réessayez dans quelques instants."),
    // The route is replaced here, where the cards push theirs, so that this page isn't left behind
    // as a step to go back to.
    onSuccess: (isSignedOut) => isSignedOut && replaceApplicationRoute(router, "/"),
  });
  return (
    <PageHeader titre="Gestion du compte" infos="Gérez votre profil, votre sécurité, vos sessions et vos espaces.">
      <div className="flex flex-col gap-3">
        {destinations.map(({ titre, infos, href, icon: Icon }) => (
          <SectionHeader
            key={href}
            mode="card"
            titre={titre}
            infos={infos}
            action={<Icon size={24} strokeWidth={1.75} aria-hidden className="shrink-0 text-accent" />}
            actionPosition="avant"
            onActivate={() => pushApplicationRoute(router, href)}
          />
        ))}
        <SectionHeader
          mode="card"
          titre="Déconnexion"
          infos="Fermez votre session sur cet appareil."
          action={<LogOut size={24} strokeWidth={1.75} aria-hidden className="shrink-0 text-danger" />}
          actionPosition="avant"
          onActivate={() => signOut.run()}
        />
      </div>
      {signOut.isPending && <LoadingBubble label="Déconnexion en cours" />}
    </PageHeader>
  );
};

export default AccountManagementPage;
