/*
 * Finds which classification the address shows and returns its kind with the texts of its two
 * pages. The index page reads `index`, while the works page reads `works`, including the name of
 * the route parameter that holds its key.
 */
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { type ClassificationKind, classificationKinds } from "../records/catalogue";

type PageTexts = { titre: string; infos: string };
/**
 * Companies and platforms both use `nom`, so the parameter can't tell the kind: the path has to.
 */
type Classification = { index: PageTexts; works: PageTexts & { param: "genre" | "pays" | "groupe" | "nom" } };

/**
 * The `Record` type requires an entry for each kind, so a new kind won't compile until its texts
 * are added here.
 */
const classifications: Record<ClassificationKind, Classification> = {
  genres: {
    index: { titre: "Genres", infos: "Retrouvez les œuvres associées à chaque genre." },
    works: { titre: "Genre", infos: "Découvrez les œuvres de ce genre.", param: "genre" },
  },
  pays: {
    index: { titre: "Pays", infos: "Retrouvez les pays associés à vos contenus." },
    works: { titre: "Pays", infos: "Découvrez les œuvres associées à ce pays.", param: "pays" },
  },
  groupes: {
    index: { titre: "Groupes de catalogues", infos: "Parcourez les catégories de votre médiathèque." },
    works: { titre: "Groupe", infos: "Parcourez les œuvres de cette catégorie.", param: "groupe" },
  },
  companies: {
    index: {
      titre: "Sociétés de production",
      infos: "Retrouvez les sociétés de production liées à vos contenus.",
    },
    works: {
      titre: "Société de production",
      infos: "Retrouvez les œuvres de cette société de production.",
      param: "nom",
    },
  },
  plateformes: {
    index: {
      titre: "Chaînes et plateformes",
      infos: "Retrouvez les chaînes et plateformes associées à vos contenus.",
    },
    works: { titre: "Plateforme", infos: "Parcourez les œuvres associées à cette plateforme.", param: "nom" },
  },
};

/** The five classifications share their two pages: the address says which one is shown. */
export const useClassification = () => {
  const pathname = useWorkspacePathname();
  // The test is by prefix, and the first match wins: `/espace/mediatheques/pays/FR` gives `pays`.
  // A path that matches no kind falls back to `genres`.
  const kind = classificationKinds.find((name) => pathname.startsWith(`/espace/mediatheques/${name}`)) ?? "genres";
  return { kind, ...classifications[kind] };
};
