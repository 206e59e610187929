type Parameters = { redirect: string | null; retry?: "creation" };

/** An address among the workspaces' pages that keeps where the person wants to go on afterwards. */
export const espacesHref = (page: "" | "/creation", { redirect, retry }: Parameters) => {
  const query = new URLSearchParams({ ...(redirect && { redirect }), ...(retry && { retry }) }).toString();
  return `/comptes/espaces${page}${query && `?${query}`}`;
};
