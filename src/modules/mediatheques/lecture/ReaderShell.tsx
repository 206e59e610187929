/*
 * Decides from the session and the reader context what a visitor of the private catalogue sees. An
 * anonymous visitor and a refused account get the shell without navigation and an explanation of
 * the next step. Everyone else gets the full shell, with the page inside once the context has
 * loaded. Until then a progress bubble or an error with a retry takes its place.
 */
import { LockKeyhole } from "lucide-react";
import type { PropsWithChildren } from "react";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import { ApiHttpError } from "@/core/records/apiErrors";
import { useAuth } from "@/core/session/contextAuthentification";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { ModuleShell } from "@/workspace/modules/ModuleShell";
import { readerModuleConfig } from "../mediathequeMenus";
import { useReaderContext } from "./useReaderContext";

/** The frame of the private catalogue. Others only learn how to become a reader. */
export const ReaderShell = ({ children }: PropsWithChildren) => {
  const { authStatus } = useAuth();
  const library = useReaderContext();
  // Only status 403 means that this account is no reader. Another failure, such as a 500, leaves
  // this false and ends in `CheckingAccess`, where it can be retried. The refusal is tested before
  // `library.data`, so it hides the pages even if an earlier context is still held.
  const isRefused = library.error instanceof ApiHttpError && library.error.status === 403;
  if (authStatus === "anonymous" || isRefused)
    return (
      <ModuleShell {...readerModuleConfig} hideNavigation>
        {isRefused ? <AccessRequired /> : <SignInRequired />}
      </ModuleShell>
    );
  return <ModuleShell {...readerModuleConfig}>{library.data ? children : <CheckingAccess />}</ModuleShell>;
};

/**
 * Reads the same query as the shell, under the same key, so a successful retry here also gives the
 * shell its data and the page appears. The error is wrapped anew to show the reader's message
 * instead of the raw one.
 */
const CheckingAccess = () => {
  const { error, refetch } = useReaderContext();
  if (!error) return <LoadingBubble label="Vérification de votre accès à la médiathèque" />;
  const message = getErrorMessage(error, "La médiathèque n’est pas accessible.");
  return <ErrorPage mode="banner" error={new Error(message)} onRetry={refetch} />;
};

const AccessRequired = () => (
  <PageHeader titre="Médiathèque privée">
    <EmptyState
      icon={LockKeyhole}
      titre="Accès à la médiathèque requis"
      text="Associez votre compte depuis le profil de l’espace ou depuis le lien reçu dans Messenger. Un accès retiré doit être rétabli par la médiathèque."
      action={
        <CrossHostLink href="/comptes/mediatheques" className="btn-blanc">
          Voir les médiathèques
        </CrossHostLink>
      }
    />
  </PageHeader>
);

/**
 * Encoded so that the path stays a single parameter value: "/comptes/mediatheques" becomes
 * "%2Fcomptes%2Fmediatheques". The link below puts the canonical origin before it, so signing in
 * happens there and not on the library's host.
 */
const signInPath = `/connexion?redirect=${encodeURIComponent("/comptes/mediatheques")}`;

/** Without a `PageHeader`, which shows a visitor nothing here. */
const SignInRequired = () => (
  <section className="grid justify-items-start gap-3">
    <h1 className="font-semibold text-xl sm:text-2xl">Médiathèque privée</h1>
    <p className="text-muted">Connectez-vous pour consulter les contenus auxquels vous avez accès.</p>
    <a href={canonicalOrigin().origin + signInPath} className="btn-principal">
      Se connecter ou s’inscrire
    </a>
  </section>
);
