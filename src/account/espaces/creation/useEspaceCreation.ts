/*
 * Runs the creation form from its starting values to the entrance into the new workspace. A submit
 * checks the pictures, builds and validates the request, keeps a draft, creates the workspace,
 * uploads the pictures, refreshes the list and then enters. createdId remembers across submits
 * that the workspace exists, so a later attempt skips creation and takes up the pictures again.
 * isWhole turns true once pictures and list are done.
 */
import { useState } from "react";
import { espacesApi } from "@/core/api/espacesApi";
import { untilPageIsLeft } from "@/core/navigation/leaving/leavePages";
import { forgetUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { useIsMounted } from "@/core/navigation/leaving/useIsMounted";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import type { UtilisateurProfile } from "@/core/records/account";
import { formatFullName } from "@/core/values/formatFullName";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { showToast } from "@/ui/toasts/showToast";
import { useEspaceEntrance } from "../useEspaceEntrance";
import { buildEspaceCreationRequest } from "./buildEspaceCreationRequest";
import {
  type CreationOutput,
  type CreationValues,
  creationInput,
  validateEspaceCreationRequest,
} from "./creationInput";
import { loadEspaceCreationDraft, saveEspaceCreationDraft } from "./espaceCreationDraft";
import { validateEspaceCreationImages } from "./validateEspaceCreationImages";

/** What an interrupted creation had been given, or what is known of the person whose own workspace it will be. */
const startingValues = (isRetry: boolean, owner?: UtilisateurProfile): CreationValues => {
  // create saves a draft only after the position was confirmed, so coordinates found in one count
  // as confirmed. Pictures are not in the draft and must be chosen again.
  const draft = isRetry ? loadEspaceCreationDraft() : null;
  return {
    nom: draft?.payload.nom ?? (owner ? formatFullName(owner) : ""),
    telephone: draft?.payload.telephone ?? owner?.telephone ?? "",
    devise: draft?.payload.devise ?? null,
    location: draft?.location ?? null,
    coordinates: draft?.coordinates ?? null,
    coordinateInput: draft?.coordinateInput ?? "",
    isPositionConfirmed: Boolean(draft?.coordinates),
    logo: null,
    cover: null,
  };
};

/** Creates the workspace once, however often it is tried; gives it its pictures, and enters it. */
export const useEspaceCreation = (owner?: UtilisateurProfile) => {
  const isRetry = useWorkspaceSearchParams().get("retry") === "creation";
  const { refreshEspaces } = useEspaceActive();
  const { enterEspace } = useEspaceEntrance();
  const [createdId, setCreatedId] = useState<number | null>(null);
  /** Its pictures are saved too. */
  const [isWhole, setWhole] = useState(false);
  const isMounted = useIsMounted();

  const create = async (values: CreationOutput, creationId: string) => {
    const { nom, telephone, devise, location, coordinates, coordinateInput, isPositionConfirmed } = values;
    // The form schema allows a null location and null coordinates, so this is where a missing
    // place stops the submit; below it both are known to be there.
    if (!location || !coordinates || !isPositionConfirmed)
      throw new Error("Sélectionnez l’adresse du lieu principal, indiquez ses coordonnées et confirmez sa position.");
    const payload = { nom, telephone, fuseauHoraire: location.timezone ?? "", devise };
    const request = buildEspaceCreationRequest(payload, location, coordinates);
    validateEspaceCreationRequest(request);
    // Saved before the call, so the entries survive if the creation fails later; a request that
    // did not pass validation leaves the earlier draft as it was.
    saveEspaceCreationDraft({ payload, location, coordinates, coordinateInput });
    return espacesApi.createEspace(request, creationId);
  };

  const form = useSchemaForm(creationInput, startingValues(isRetry, owner), {
    latest: undefined,
    submit: async (values, creationId) => {
      const { logo, cover } = values;
      validateEspaceCreationImages(logo, cover);
      const { espace } = createdId === null ? await create(values, creationId) : await espacesApi.getContext(createdId);
      const { espaceId, nom } = espace;
      // Set before the uploads: if replaceCover fails, the next submit finds createdId, fetches
      // the espace with getContext and sends the chosen pictures again.
      setCreatedId(espaceId);
      if (logo) await espacesApi.replaceLogo(espaceId, logo);
      if (cover) await espacesApi.replaceCover(espaceId, cover);
      await refreshEspaces();
      setWhole(true);
      showToast("success", `Votre espace « ${nom} » est prêt.`);
      // The person may have left during the uploads; they are then told of the success but not
      // pulled into the workspace.
      if (!isMounted()) return;
      // The form's entries are saved by now, so they stop counting as unsaved work before the page
      // is left.
      forgetUnsavedWork();
      await enterEspace(espace);
      await untilPageIsLeft();
    },
    failure:
      createdId === null
        ? "Impossible de créer votre espace. Veuillez réessayer."
        : "L’espace est créé, mais l’ajout des images a échoué. Vous pouvez réessayer.",
  });
  return { form, isCreated: createdId !== null, isWhole };
};
export type CreationForm = ReturnType<typeof useEspaceCreation>["form"];
