/*
 * Links the library to a Facebook Page in two visits. On the first, connecting fetches an
 * authorization address and sends the person there. On the second, the `selectionId` in the
 * address loads the Pages on offer, and choosing one stores it and refreshes the link. A single
 * Page on offer is chosen without a click. Once a choice or a disconnection has succeeded,
 * `selectionId` is taken out of the address, which ends the offer.
 */
import { MessageCircle, Plus } from "lucide-react";
import { useEffect, useEffectEvent } from "react";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { useWorkspacePathname, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { libraryApi } from "../mediathequesApi";
import { MessengerPageCard } from "./MessengerPageCard";

/**
 * Both the key of the link's query and what choosing and disconnecting invalidate. The query for
 * the choice has a different second part, so this key doesn't cover it.
 */
const linkKey = ["mediatheques", "messenger"];
const failure = "La connexion à Facebook a échoué.";

/** Links the library to the Page through which its readers reach it in Messenger. */
const MediathequeMessengerPage = () => {
  const router = useAnswerRouter();
  const pathname = useWorkspacePathname();
  /** Names the choice of Pages with which the person comes back from the social network. */
  const selectionId = useWorkspaceSearchParams().get("selectionId");
  const link = useEspaceQuery(linkKey, libraryApi.messengerPage);
  // Without a `selectionId` there is nothing to ask for, so null takes the place of the function.
  // With one, the id in the key keeps one offer apart from the next.
  const choice = useEspaceQuery(
    ["mediatheques", "messengerChoice", selectionId],
    selectionId ? () => libraryApi.messengerPageOptions(selectionId) : null,
  );
  // Empty while the choice is loading as well. The view below therefore counts as loading until
  // both queries are done, or it would briefly claim that no Page is connected.
  const options = choice.data?.pages ?? [];
  // Any status other than "connected" becomes null, which brings up the connect button.
  const page = link.data?.status === "connected" ? link.data : null;

  const connect = useAction(libraryApi.connectMessengerPage, {
    failure,
    // Nothing is linked yet at this point, so there is no query to invalidate; the work goes on
    // after the return.
    onSuccess: ({ authorizationUrl }) => router.push(authorizationUrl),
  });
  const select = useAction(
    async (pageId: string) => {
      // Throwing makes the missing id a failure of the action, and it narrows the type to a string
      // for the call below.
      if (!selectionId) throw new Error("La sélection Facebook a expiré.");
      await libraryApi.selectMessengerPage(selectionId, pageId);
    },
    { failure, invalidates: [linkKey] },
  );
  const disconnect = useAction(libraryApi.disconnectMessengerPage, { failure, invalidates: [linkKey] });
  const isBusy = connect.isPending || select.isPending || disconnect.isPending;

  /** Runs what settles the choice of Pages, then takes it out of the address. */
  const settleChoice = async (run: () => Promise<boolean>) => {
    // `run` gives false after a failure. The id then stays, and with it the Pages on offer, so the
    // person can try again. Replacing the address instead of pushing a new one keeps the Back
    // button from returning to a settled choice.
    if ((await run()) && selectionId) router.replace(pathname);
  };
  const choose = (pageId: string) => settleChoice(() => select.run(pageId));

  // Set for exactly one Page: with none or with two it is undefined and the person decides.
  const onlyPageId = options.length === 1 ? options[0]?.pageId : undefined;
  // `choose` is a new function at each render. As an effect event it is called in its latest form
  // without being a dependency, which would run the effect again after every render and repeat a
  // failed choice.
  const chooseOnlyPage = useEffectEvent(choose);
  // Once for each choice, also when it fails.
  useEffect(() => {
    // Both dependencies are compared by value, so a refetch that brings the same single Page
    // doesn't choose again. After a failure the card's button remains.
    if (selectionId && onlyPageId) void chooseOnlyPage(onlyPageId);
  }, [selectionId, onlyPageId]);

  // The header shows this only once the link has loaded without a connected Page. It spins for its
  // own action but is disabled during any of the three.
  const connectButton = (
    <Button look="main" icon={Plus} busy={connect.isPending} disabled={isBusy} onClick={() => connect.run()}>
      <ShortLabel>Connecter une Page Facebook</ShortLabel>
    </Button>
  );
  return (
    <PageHeader
      titre="Médiathèque et Messenger"
      infos="Connectez votre Page Facebook pour permettre aux lecteurs de retrouver votre médiathèque dans Messenger."
      actionApresMenu
      action={link.data && !page && connectButton}
    >
      <QueryView
        query={{
          data: link.data,
          isLoading: link.isLoading || choice.isLoading,
          error: link.error ?? choice.error,
          // Retries both queries, since either one's error may be on display; the choice is left
          // out where the address names none.
          refetch: () => Promise.all([link.refetch(), selectionId && choice.refetch()]),
        }}
        loading="Chargement de la Page"
        skeleton={<CardsSkeleton cards={1} />}
        failure="La configuration Messenger est inaccessible."
      >
        {() =>
          page || options.length > 0 ? (
            <CardAccueilGrid>
              {page && (
                <MessengerPageCard
                  key="page"
                  page={page}
                  isBusy={isBusy}
                  onDisconnect={() => settleChoice(disconnect.run)}
                />
              )}
              {options.map(({ pageId, pageName }) => (
                <PageOptionCard key={pageId} pageName={pageName} isBusy={isBusy} onChoose={() => choose(pageId)} />
              ))}
            </CardAccueilGrid>
          ) : (
            <EmptyState
              icon={MessageCircle}
              titre="Aucune Page connectée"
              text="Connectez votre Page Facebook pour échanger avec vos lecteurs depuis Messenger."
            />
          )
        }
      </QueryView>
    </PageHeader>
  );
};

type PageOptionCardProps = { pageName: string; isBusy: boolean; onChoose: () => void };

/**
 * Opening the card chooses the Page just as its button does, so both have to be switched off while
 * an action runs.
 */
const PageOptionCard = ({ pageName, isBusy, onChoose }: PageOptionCardProps) => (
  <CardAccueil
    eyebrow="Page Facebook"
    title={pageName}
    statusLabel="À connecter"
    fields={[{ label: "Votre médiathèque", value: "Utiliser cette Page pour accueillir vos lecteurs dans Messenger." }]}
    primaryAction={{ label: "Choisir cette Page", disabled: isBusy, onClick: onChoose }}
    onOpen={isBusy ? undefined : onChoose}
  />
);

export default MediathequeMessengerPage;
