const publicPrefixes = ["/emplois/", "/connexion", "/inscription", "/activation", "/changement-mdp", "/invitations/"];

/** Pages that show at once, before it is known who is signed in. */
export const isPublicPagePath = (path: string) =>
  path === "/" ||
  path === "/emplois" ||
  (path.startsWith("/modules/") && path.endsWith("/details")) ||
  publicPrefixes.some((prefix) => path.startsWith(prefix));

export const isSystemAccountPath = (path: string) => path.startsWith("/comptes/systeme");
