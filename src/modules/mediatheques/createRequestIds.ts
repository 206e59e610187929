/**
 * The id under which the platform carries out a request once: what is sent again after a lost answer keeps its id, and
 * other content gets a new one.
 */
export const createRequestIds = () => {
  let pending: { content: string; id: string } | null = null;
  return {
    idFor: (content: unknown) => {
      const text = JSON.stringify(content);
      if (pending?.content !== text) pending = { content: text, id: crypto.randomUUID() };
      return pending.id;
    },
    /** After a success, the same content is a new request. */
    forget: () => {
      pending = null;
    },
  };
};
