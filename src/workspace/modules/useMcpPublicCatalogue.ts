import { useQuery } from "@tanstack/react-query";
import { requestPublicJson } from "@/core/api/apiClient";
import { read } from "@/core/api/requestInits";
import { parseMcpPublicCatalogue } from "@/core/records/mcp";

/** What assistants can read at this moment: a catalogue that can’t be confirmed any more isn’t shown. */
export const useMcpPublicCatalogue = () => {
  const { data, isPending, isError } = useQuery({
    queryKey: ["mcp", "public-catalogue"],
    queryFn: () => requestPublicJson("/api/mcp/catalogue", read).then(parseMcpPublicCatalogue),
    staleTime: 0,
    refetchInterval: 60_000,
    refetchOnWindowFocus: true,
  });
  return { catalogue: isError ? undefined : data, loading: isPending, unavailable: isError };
};
