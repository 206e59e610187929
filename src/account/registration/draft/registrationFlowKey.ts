const part = (name: string, value: string | null) => `${name}:${value === null ? "none" : `${value.length}:${value}`}`;

/** Tells one registration from another: a new key starts the screens afresh. */
export const registrationFlowKey = (invitationToken: string | null, draftId: string | null) =>
  `${part("invitation", invitationToken)}:${part("draft", draftId)}`;
