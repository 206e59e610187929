/*
 * Lists the offers as a grid of cards, with a link to create one for members who may manage
 * recruitment. `QueryView` chooses between the skeleton, the error, the empty state and the cards,
 * so the function that draws the rows deals only with loaded offers.
 */
import { Megaphone, Plus } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { QueryView } from "@/ui/data/QueryView";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";
import { RhOfferCard } from "./RhOfferCard";

const RhOffersPage = () => {
  const offers = useRhData("offers", rhApi.offers);
  const may = useMay();
  // Without the permission this holds a falsy value instead of a link, and the header gets no
  // action to show.
  const createLink = may("rh.recruitment.manage") && (
    <WorkspaceLink href="/espace/rh/offres/nouvelle" className="btn-principal">
      <Plus size={20} strokeWidth={1.75} aria-hidden />
      <ShortLabel>Créer une offre</ShortLabel>
    </WorkspaceLink>
  );
  // The empty state is given the same permission as the link, since its text invites the reader to
  // write an offer.
  return (
    <PageHeader
      titre="Offres d’emploi"
      infos="Préparez vos annonces et ouvrez les candidatures."
      action={createLink}
      actionApresMenu
    >
      <QueryView
        query={offers}
        loading="Chargement des offres"
        skeleton={<CardsSkeleton />}
        errorTitle="Chargement impossible"
        empty={
          <EmptyState
            icon={Megaphone}
            isAllowed={may("rh.recruitment.manage")}
            titre="Aucune offre"
            text="Décrivez un poste, puis publiez l’offre pour recevoir des candidatures."
          />
        }
      >
        {(rows) => (
          <CardAccueilGrid>
            {rows.map((offer) => (
              <RhOfferCard key={offer.id} offer={offer} />
            ))}
          </CardAccueilGrid>
        )}
      </QueryView>
    </PageHeader>
  );
};

export default RhOffersPage;
