import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { invitationsApi } from "./invitationsApi";

export const invitationQueryKey = (token: string | null) => ["publicInvitation", token];

/** The invitation behind a link; nothing is asked without one. */
export const useInvitation = (token: string | null) =>
  useLiveQuery(invitationQueryKey(token), token === null ? null : () => invitationsApi.read(token));
