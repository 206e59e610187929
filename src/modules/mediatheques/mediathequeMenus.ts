/*
 * Holds the menus of the module's two faces, as plain data for `ModuleShell`: one for the
 * library's workspace, one for its readers, whom `ReaderShell` frames with it. Both have the same
 * `moduleKey`, but the readers' tabs lie under "catalogue-prive" and come with an exit to their
 * account. The paths are also written out elsewhere, as in the link of the empty selection page,
 * so a renamed path must be changed there too.
 */
import type { ModuleShellConfig } from "@/workspace/modules/ModuleShell";

/**
 * "Explorer" has the same address as its first extra, "Groupes", so the tab itself leads to one of
 * its own entries. The alias ties the search address to the "Catalogue" tab, which has no separate
 * tab for searching.
 */
export const mediathequeModuleConfig: ModuleShellConfig = {
  moduleKey: "mediatheques",
  titre: "Médiathèque",
  tabs: [
    { href: "/espace/mediatheques", label: "Accueil", alwaysVisible: true },
    {
      href: "/espace/mediatheques/catalogues",
      label: "Catalogue",
      alias: "/espace/mediatheques/recherche",
      alwaysVisible: true,
    },
    { href: "/espace/mediatheques/genres", label: "Genres" },
    { href: "/espace/mediatheques/acteurs", label: "Artistes et acteurs" },
    {
      href: "/espace/mediatheques/groupes",
      label: "Explorer",
      extras: [
        { href: "/espace/mediatheques/groupes", label: "Groupes" },
        { href: "/espace/mediatheques/pays", label: "Pays" },
        { href: "/espace/mediatheques/companies", label: "Sociétés de production" },
        { href: "/espace/mediatheques/plateformes", label: "Chaînes et plateformes" },
      ],
    },
    { href: "/espace/mediatheques/demandes", label: "Demandes de contenus" },
  ],
  configuration: [
    { href: "/espace/mediatheques/lecteurs", label: "Bibliothèque des lecteurs" },
    { href: "/espace/mediatheques/transferts", label: "Supports et transferts" },
    { href: "/espace/mediatheques/messenger", label: "Messenger" },
  ],
};

/** For the readers of a media library, who needn't be members of its workspace. */
export const readerModuleConfig: ModuleShellConfig = {
  moduleKey: "mediatheques",
  titre: "Médiathèque privée",
  exit: { href: "/comptes/mediatheques", label: "Retour à mes médiathèques" },
  tabs: [
    { href: "/espace/mediatheques/catalogue-prive", label: "Catalogue" },
    { href: "/espace/mediatheques/catalogue-prive/selection", label: "Ma sélection" },
    { href: "/espace/mediatheques/catalogue-prive/demandes", label: "Mes demandes" },
  ],
};
