import { useMutation, useQuery, useQueryClient } from "@tanstack/react-query";
import { askedOnce } from "@/ui/data/askedOnce";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import { contactPreferenceApi } from "./contactPreferenceApi";

export const ContactPrivacySection = ({ sessionId }: { sessionId: string }) => {
  const queryClient = useQueryClient();
  const queryKey = ["contactPreference", sessionId];
  const { data, error, refetch } = useQuery({ queryKey, queryFn: contactPreferenceApi.read, ...askedOnce });
  const { isPending, variables, mutate } = useMutation({
    mutationFn: contactPreferenceApi.change,
    onSuccess: (preference) => {
      queryClient.setQueryData(queryKey, preference);
      showToast("success", "Mise à jour de votre préférence");
    },
    onError: (failure) => showToast("error", getErrorMessage(failure, "La préférence n’a pas pu être modifiée.")),
    networkMode: "always",
  });
  // What was just chosen shows at once, and goes back by itself when it is refused.
  const isOpen = isPending ? variables : data?.allowAllContact;
  return (
    <section className="flex flex-col gap-2">
      <SectionHeader
        titre="Confidentialité"
        infos="Gérez la manière dont les autres utilisateurs peuvent interagir avec vous."
        switchOption={{
          id: "contact-privacy-switch",
          checked: Boolean(isOpen),
          disabled: isPending || !data,
          onChange: mutate,
        }}
      />
      {isOpen !== undefined && (
        <p>{isOpen ? "Tous les utilisateurs" : "Seuls vos contacts"} peuvent interagir avec vous.</p>
      )}
      {error && <ErrorPage mode="banner" title="Préférence inaccessible" error={error} onRetry={refetch} />}
    </section>
  );
};
