/*
 * Shows and changes whether everybody may find a person, with a switch in the header and a
 * sentence below it. The query and the action share one cache key: reading fills the entry, and
 * the answer to a change replaces it. While a change is under way the switch follows the requested
 * value, otherwise the cached one.
 */
import { useQueryClient } from "@tanstack/react-query";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { contactPreferenceApi } from "./contactPreferenceApi";

/**
 * The label reaches the switch through this id, so the section can stand only once on a page.
 */
const switchId = "contact-privacy-switch";

export const ContactPrivacySection = ({ sessionId }: { sessionId: string }) => {
  const queryClient = useQueryClient();
  // With the session in the key, one session is not shown the preference cached for another.
  const queryKey = ["contactPreference", sessionId];
  const preference = useLiveQuery(queryKey, contactPreferenceApi.read);
  // `keyOf` turns the requested boolean into a text, which `isPendingFor` is asked about below: a
  // pending change to true has the key "true" and shows as open, one to false has "false" and
  // shows as closed.
  const change = useAction(contactPreferenceApi.change, {
    success: "Mise à jour de votre préférence",
    failure: "La préférence n’a pas pu être modifiée.",
    keyOf: String,
    reloadsIfLost: [queryKey],
    // Without this the switch would fall back to the old cached value after the change, until the
    // next read.
    onSuccess: (saved) => queryClient.setQueryData(queryKey, saved),
  });
  // The choice shows at once, and goes back by itself when it is refused.
  const isOpen = change.isPending ? change.isPendingFor("true") : preference.data?.allowAllContact;
  return (
    <section className="flex flex-col gap-2">
      <SectionHeader
        titre="Confidentialité"
        infos="Gérez la manière dont les autres utilisateurs peuvent interagir avec vous."
        switchOption={{
          id: switchId,
          checked: isOpen,
          disabled: change.isPending || !preference.data,
          onChange: (allowAllContact) => change.run(allowAllContact),
        }}
      />
      <QueryView query={preference} loading="Chargement de la préférence" skeleton={null}>
        {() => (
          // A label of its own, so that the switch says what it means.
          <label htmlFor={switchId} className="text-muted max-sm:text-sm">
            {isOpen
              ? "Tout le monde peut vous trouver et vous demander en contact."
              : "Seules vos relations peuvent vous trouver."}
          </label>
        )}
      </QueryView>
    </section>
  );
};
