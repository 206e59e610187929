import { useQueryClient } from "@tanstack/react-query";
import { useAnswerRouter } from "@/core/navigation/leaving/useAnswerRouter";
import { registrationApi } from "../registrationApi";
import { registrationDraftPath } from "../registrationPaths";
import { registrationDraftKey } from "./useRegistrationDraft";

export type RegistrationDestination = { invitationToken: string | null; redirect: string | null };

/** Starts a registration for an address; its id in the page's own address leads on to the next step. */
export const useDraftStart = ({ invitationToken, redirect }: RegistrationDestination) => {
  const router = useAnswerRouter();
  const queryClient = useQueryClient();
  return async (email: string) => {
    const draft = await registrationApi.start(email);
    queryClient.setQueryData(registrationDraftKey(draft.registrationDraftId), draft);
    router.replace(registrationDraftPath(invitationToken, draft.registrationDraftId, redirect));
  };
};
