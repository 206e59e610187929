import { skipToken, useQuery, useQueryClient } from "@tanstack/react-query";
import type { RegistrationDraft } from "@/core/records/account";
import { registrationApi } from "../registrationApi";
import { isDraftGone } from "../registrationErrors";

export const registrationDraftKey = (id: string | null) => ["registrationDraft", id];

/** A registration as the platform keeps it, and the way to change it. */
export const useRegistrationDraft = (id: string | null) => {
  const queryClient = useQueryClient();
  const queryKey = registrationDraftKey(id);
  const { data, error, isFetching, refetch } = useQuery({
    queryKey,
    queryFn: id === null ? skipToken : () => registrationApi.readDraft(id),
    // Every change answers with the draft as it has become.
    staleTime: Number.POSITIVE_INFINITY,
  });

  /** Runs a request about the draft. When the draft is gone the screen says so, and how to start over. */
  const whileItLasts = async <Answer>(request: Promise<Answer>) => {
    try {
      return await request;
    } catch (failure) {
      if (isDraftGone(failure)) void queryClient.resetQueries({ queryKey });
      throw failure;
    }
  };
  const change = async (request: Promise<RegistrationDraft>) => {
    queryClient.setQueryData(queryKey, await whileItLasts(request));
  };
  return { draft: data ?? null, error, isLoading: isFetching && !data, refetch, whileItLasts, change };
};
export type OngoingRegistration = ReturnType<typeof useRegistrationDraft>;
