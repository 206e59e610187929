/*
 * Associates a Messenger conversation with the person's account, using the token in the address.
 * Without a token, it just asks the person to open the link they received. With one, it checks the
 * Facebook link first: `FacebookLinking` is shown until the account is linked, then `Association`
 * sends the token and opens the catalogue. The step from one to the other goes through the cached
 * link status, with no state of the page's own.
 */
import { useQueryClient } from "@tanstack/react-query";
import { type AccountLinkStatus, accountLinksApi } from "@/account/links/accountLinksApi";
import { FacebookAuthEntry } from "@/account/social/FacebookAuthEntry";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { SkeletonBar } from "@/ui/feedback/ListSkeleton";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { mediathequeDirectoryApi } from "./mediathequeDirectoryApi";

/**
 * The query and `noteLinked` must use the same key, or the page wouldn't notice that the account
 * has been linked.
 */
const linkKey = ["accountLinks", "facebook"];

/** Where the link that a library's Page sends in Messenger leads. */
const MessengerAssociationPage = () => {
  const token = useWorkspaceSearchParams().get("token");
  const facebook = useLiveQuery(linkKey, accountLinksApi.facebook);
  return (
    <PageHeader
      titre="Associer Messenger"
      infos="Utilisez votre compte Brevantil pour consulter la médiathèque de cette Page."
    >
      <div className="card flex flex-col items-start gap-4">
        {token ? (
          <QueryView
            query={facebook}
            loading="Vérification de Facebook"
            skeleton={<SkeletonBar className="w-60" />}
            failure="Impossible de vérifier la liaison Facebook."
            retryLabel="Réessayer la vérification Facebook"
          >
            {({ linked }) => (linked ? <Association token={token} /> : <FacebookLinking />)}
          </QueryView>
        ) : (
          <p>Ouvrez le lien reçu dans Messenger.</p>
        )}
      </div>
    </PageHeader>
  );
};

const Association = ({ token }: { token: string }) => {
  const router = useAnswerRouter();
  // The token is sent on a click, so opening the link doesn't associate anything by itself.
  const associate = useAction(() => mediathequeDirectoryApi.associateConversation(token), {
    failure: "L’association n’a pas abouti.",
    // The catalogue's address comes with the answer, so the page can't lead there before the
    // association succeeds.
    onSuccess: ({ catalogueUrl }) => router.push(catalogueUrl),
  });
  return (
    <Button look="main" busy={associate.isPending} onClick={() => associate.run()}>
      Associer cette conversation et ouvrir le catalogue
    </Button>
  );
};

const FacebookLinking = () => {
  const queryClient = useQueryClient();
  // Marks the account as linked in the cache, which makes the page show `Association` without
  // asking the server again. With no status cached, the updater returns undefined and the cache
  // stays as it is.
  const noteLinked = () =>
    queryClient.setQueryData<AccountLinkStatus>(linkKey, (status) => status && { ...status, linked: true });
  return (
    <>
      <p>Liez d’abord votre compte Facebook. Votre compte Brevantil reste le même.</p>
      <FacebookAuthEntry onAccountLinked={noteLinked} />
    </>
  );
};

export default MessengerAssociationPage;
