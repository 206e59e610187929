import { useListState } from "@/ui/data/useListState";
import { type MediathequeGroupe, mediathequeGroupes } from "../records/catalogue";

/** The kind of works in sight. It stands in the address, so that coming back from a work finds the same ones. */
export const useShownGroupe = () => {
  const { filter, setFilters } = useListState<"groupe">({ inUrl: true });
  const groupe = mediathequeGroupes.find((name) => name === filter("groupe")) ?? "film";
  return [groupe, (chosen: MediathequeGroupe) => setFilters({ groupe: chosen })] as const;
};
