import { useQuery } from "@tanstack/react-query";
import type { SessionUser } from "../records/account";
import { formatFullName } from "../values/formatFullName";
import { ownProfileQuery } from "./ownProfileQuery";

/** The name in the signed-in person’s profile; their e-mail until it is there, or without one. */
export const useOwnName = ({ utilisateurId, email }: SessionUser) => {
  const { data: profile } = useQuery(ownProfileQuery(utilisateurId));
  return (profile && formatFullName(profile)) || email;
};
