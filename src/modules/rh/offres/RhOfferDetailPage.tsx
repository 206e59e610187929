/*
 * Loads the offer named in the route and lets a recruiter read it, edit it or move it to another
 * status. `Offer` switches between the preview and the form with a local flag, and `OfferActions`
 * sends the status changes. The links for candidates appear only while the offer is open, and they
 * point at the platform's own host.
 */
import { BriefcaseBusiness, Pen } from "lucide-react";
import { useState } from "react";
import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { PageHeader } from "@/ui/page/header/PageHeader";
import {
  describeRhOfferStatus,
  mayEditRhOffer,
  type RhOffer,
  rhOfferMoves,
  rhOfferStatusLabels,
} from "../records/offer";
import { rhOfferCanonicalPath } from "../records/rhPublication";
import { rhApi } from "../rhApi";
import { useRhData } from "../rhQueries";
import { RhOfferForm } from "./RhOfferForm";
import { RhOfferPreview } from "./RhOfferPreview";

const RhOfferDetailPage = () => {
  const id = useRouteId();
  // Without an id there is nothing to load: null takes the loader's place, and the empty state
  // below is shown instead of the query.
  const offer = useRhData(`offers/${id}`, id ? () => rhApi.offer(id) : null);
  return (
    <PageHeader titre={offer.data?.title ?? "Offre d’emploi"} infos="Consultez votre annonce et gérez sa publication.">
      {id ? (
        <QueryView query={offer} loading="Chargement de l’offre" errorTitle="Offre indisponible">
          {(data) => <Offer offer={data} />}
        </QueryView>
      ) : (
        <EmptyState icon={BriefcaseBusiness} titre="Offre indisponible" text="Choisissez une offre dans la liste." />
      )}
    </PageHeader>
  );
};

const Offer = ({ offer }: { offer: RhOffer }) => {
  const [isEditing, setEditing] = useState(false);
  const espace = useEspaceActive().contexte?.espace;
  const may = useMay();
  // Being published isn't enough: a published offer that has expired gets the neutral badge and
  // neither of the two links for candidates.
  const isOpen = offer.status === "published" && !offer.expired;
  // Serves both saving and cancelling; the id that `onSaved` passes is ignored here, as the page
  // already shows that offer.
  const stopEditing = () => setEditing(false);

  // The actions disappear during editing, so the status can't be changed from here while the form
  // is open. If the workspace isn't known yet, the preview stays even though editing was
  // requested. The public page also needs a slug for its address, whereas the link to apply needs
  // only the id.
  return (
    <div className="flex flex-col gap-4">
      <div className="flex flex-wrap items-center justify-between gap-3">
        <p className="flex items-center gap-2">
          État :{" "}
          <StatusBadge tone={isOpen ? "good" : "neutral"}>
            {offer.status === "draft" && !offer.expired ? "Brouillon enregistré" : describeRhOfferStatus(offer)}
          </StatusBadge>
        </p>
        {may("rh.recruitment.manage") && !isEditing && <OfferActions offer={offer} onEdit={() => setEditing(true)} />}
      </div>
      {offer.status === "published" && !offer.publishedAt && (
        <p className="rounded-control bg-warning-soft p-3 text-warning">
          Cette ancienne offre doit être suspendue, complétée puis republiée pour être visible dans les offres
          publiques.
        </p>
      )}
      {isEditing && espace ? (
        <RhOfferForm espace={espace} offer={offer} onSaved={stopEditing} onCancel={stopEditing} />
      ) : (
        <RhOfferPreview offer={offer} />
      )}
      {isOpen && <ApplicationLink offerId={offer.id} />}
      {isOpen && offer.slug && (
        <WorkspaceLink
          href={platformAddress(rhOfferCanonicalPath({ id: offer.id, slug: offer.slug }))}
          className="self-start text-accent underline"
        >
          Consulter l’annonce publique
        </WorkspaceLink>
      )}
    </div>
  );
};

/** On the platform's own host: candidates may be members of any workspace, or of none yet. */
const platformAddress = (path: string) => new URL(path, canonicalOrigin()).href;

/**
 * The address is also written out in full under the link, and `select-all` lets one click select
 * the whole of it for copying.
 */
const ApplicationLink = ({ offerId }: { offerId: number }) => {
  const href = platformAddress(`/espace/tasmio/postuler/${offerId}`);
  return (
    <p>
      <WorkspaceLink href={href} className="text-accent underline">
        Lien pour postuler
      </WorkspaceLink>
      <span className="wrap-anywhere block select-all text-muted">{href}</span>
    </p>
  );
};

/**
 * The current status decides which moves are offered. The target status serves as the React key,
 * so the moves listed for one status must lead to different targets.
 */
const OfferActions = ({ offer, onEdit }: { offer: RhOffer; onEdit: () => void }) => {
  // The key to invalidate is the bare `rh` and not that of this offer, since a change of status
  // concerns the list of offers too.
  const move = useAction((status: RhOffer["status"]) => rhApi.moveOffer(offer.id, status), {
    success: (_answer, status) => `Offre ${rhOfferStatusLabels[status].toLowerCase()}.`,
    failure: "Opération impossible.",
    invalidates: [["rh"]],
  });
  // Every button is disabled while a move is pending, so a second move can't start before the
  // first has ended, nor can the form be opened on an offer whose status is changing.
  return (
    <div className="flex flex-wrap gap-2">
      {rhOfferMoves[offer.status].map(({ label, status }) => (
        <Button
          key={status}
          look={status === "published" ? "main" : "plain"}
          className={status === "closed" ? "text-danger" : ""}
          disabled={move.isPending}
          onClick={() => move.run(status)}
        >
          {label}
        </Button>
      ))}
      {mayEditRhOffer(offer) && (
        <Button icon={Pen} disabled={move.isPending} onClick={onEdit}>
          Modifier l’offre
        </Button>
      )}
    </div>
  );
};

export default RhOfferDetailPage;
