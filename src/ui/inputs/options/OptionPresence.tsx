import { usePresenceOptional } from "@/ui/presence/PresenceProvider";
import { isUtilisateurId } from "@/ui/presence/presenceRecords";
import { useFollowedPresence } from "@/ui/presence/useFollowedPresence";
import type { SelectOption } from "../fieldTypes";

/** Subscribes to the presence of the people among the options. Renders nothing. */
export const OptionPresence = ({ options }: { options: readonly SelectOption[] }) => {
  const ids = options.map(({ avatar }) => avatar?.utilisateurId).filter(isUtilisateurId);
  return usePresenceOptional() && <FollowedPresence utilisateurIds={ids} />;
};

const FollowedPresence = ({ utilisateurIds }: { utilisateurIds: readonly number[] }) => {
  useFollowedPresence(utilisateurIds);
  return null;
};
