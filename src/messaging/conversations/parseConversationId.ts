/** The conversation that an address names. */
export const parseConversationId = (segment: string | undefined) => {
  const id = Number(segment);
  if (!Number.isSafeInteger(id) || id < 1) throw new Error("Conversation invalide.");
  return id;
};
