import { skipToken, useQuery } from "@tanstack/react-query";
import { invitationsApi } from "./invitationsApi";

export const invitationQueryKey = (token: string | null) => ["publicInvitation", token];

/** The invitation behind a link; nothing is asked without one. */
export const useInvitation = (token: string | null) =>
  useQuery({
    queryKey: invitationQueryKey(token),
    queryFn: token === null ? skipToken : () => invitationsApi.read(token),
  });
