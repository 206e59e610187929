const cataloguePath =
  /^\/espace\/mediatheques(?:\/(?:catalogues|genres|acteurs|createurs|groupes|pays|companies|plateformes|recherche|episodes)(?:\/.*)?)?\/*$/;

/** The pages that show the catalogue, which opens once a first computer reports what the library holds. */
export const isCataloguePath = (pathname: string) => cataloguePath.test(pathname);
