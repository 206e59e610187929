import { useMutation, useQueryClient } from "@tanstack/react-query";
import { useRef, useState } from "react";
import { espacesApi } from "@/core/api/espacesApi";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { validateEspaceCreationImages } from "@/workspace/administration/profile/validateEspaceCreationImages";
import { useFieldErrors } from "@/workspace/administration/useFieldErrors";
import { loadEspaceCreationOperation } from "../creationOperation";
import { useEspaceEntrance } from "../useEspaceEntrance";
import { buildEspaceCreationRequest } from "./buildEspaceCreationRequest";
import { type EspaceCreationDraft, saveEspaceCreationDraft } from "./espaceCreationDraft";
import { validateEspaceCreationRequest } from "./validateEspaceCreationRequest";

export type EspaceCreationForm = EspaceCreationDraft & {
  isPositionConfirmed: boolean;
  logo: File | null;
  cover: File | null;
};

const mutationKey = ["espaceCreation"];

/** Creates the workspace once, however often it is tried; gives it its pictures, and enters it. */
export const useEspaceCreation = () => {
  const queryClient = useQueryClient();
  const { espaces, refreshEspaces } = useEspaceActive();
  const { enterEspace } = useEspaceEntrance();
  const [createdId, setCreatedId] = useState<number | null>(null);
  const wasSent = useRef(false);
  const { formProps, fieldErrors, watch } = useFieldErrors();

  /** The answer to an earlier request may have been lost on its way, and the workspace be there. */
  const findCreatedId = async () => {
    if (createdId !== null || !wasSent.current) return createdId;
    const operation = await loadEspaceCreationOperation();
    if (operation?.status === "running")
      throw new Error(`« ${operation.nom} » est déjà en cours de préparation. Retrouvez-le dans vos espaces.`);
    const isNew = !espaces.some(({ espaceId }) => espaceId === operation?.espaceId);
    return isNew ? (operation?.espaceId ?? null) : null;
  };

  const create = async (form: EspaceCreationForm) => {
    const { payload, location, coordinates, coordinateInput, isPositionConfirmed } = form;
    if (!location || !coordinates || !isPositionConfirmed)
      throw new Error("Sélectionnez l’adresse du lieu principal, indiquez ses coordonnées et confirmez sa position.");
    const request = buildEspaceCreationRequest(payload, location, coordinates);
    validateEspaceCreationRequest(request);
    saveEspaceCreationDraft({ payload, location, coordinates, coordinateInput });
    wasSent.current = true;
    return espacesApi.createEspace(request);
  };

  const { mutateAsync, isPending, isSuccess, error } = useMutation({
    mutationKey,
    mutationFn: async (form: EspaceCreationForm) => {
      const { logo, cover } = form;
      validateEspaceCreationImages(logo, cover);
      const knownId = await findCreatedId();
      const { espace } = knownId === null ? await create(form) : await espacesApi.getContext(knownId);
      const { espaceId, nom } = espace;
      setCreatedId(espaceId);
      if (logo) await espacesApi.replaceLogo(espaceId, logo);
      if (cover) await espacesApi.replaceCover(espaceId, cover);
      await refreshEspaces();
      showToast("success", `Votre espace « ${nom} » est prêt.`);
      enterEspace(espace);
    },
    networkMode: "always",
  });

  const failure =
    createdId === null
      ? "Impossible de créer votre espace. Veuillez réessayer."
      : "L’espace est créé, mais l’ajout des images a échoué. Vous pouvez réessayer.";
  useToastFeedback({ error: error && getErrorMessage(error, failure) });

  return {
    isCreated: createdId !== null,
    /** Until the page is left: its end is the beginning of another page. */
    isBusy: isPending || isSuccess,
    formProps,
    fieldErrors,
    submit: (form: EspaceCreationForm) => {
      // A second press can come before the form shows the first one.
      if (queryClient.isMutating({ mutationKey })) return;
      // The toast tells what went wrong.
      watch(() => mutateAsync(form)).catch(() => {});
    },
  };
};
