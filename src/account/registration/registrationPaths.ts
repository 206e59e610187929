/** An address with those of its parameters that have a value, in their order. */
const address = (path: string, parameters: Record<string, string | null>) => {
  const given = Object.entries(parameters).flatMap(([name, value]) =>
    value === null ? [] : [`${name}=${encodeURIComponent(value)}`],
  );
  return given.length === 0 ? path : `${path}?${given.join("&")}`;
};

export const invitationPath = (token: string) => `/invitations/${encodeURIComponent(token)}`;

const flowPath = (invitationToken: string | null) =>
  invitationToken === null ? "/inscriptions" : `${invitationPath(invitationToken)}/inscription`;

export const registrationBasePath = (invitationToken: string | null, redirect: string | null) =>
  address(flowPath(invitationToken), { redirect });

export const registrationDraftPath = (
  invitationToken: string | null,
  registrationDraftId: string,
  redirect: string | null,
) => address(flowPath(invitationToken), { registrationDraftId, redirect });

/** The page that follows every registration, by password or through a provider. */
export const registrationSummaryPath = (redirect: string | null) => address("/inscriptions/resume", { redirect });

export const signInPath = (redirect: string | null) => address("/connexion", { redirect });

export const passwordResetPath = (redirect: string | null) => address("/changement-mdp", { redirect });

export const sessionActivationFailedPath = (redirect: string | null) =>
  address("/connexion", { registration: "sessionActivationFailed", redirect });

const part = (name: string, value: string | null) => `${name}:${value === null ? "none" : `${value.length}:${value}`}`;

/** Tells one registration from another: a new key starts the screens afresh. */
export const registrationFlowKey = (invitationToken: string | null, draftId: string | null) =>
  `${part("invitation", invitationToken)}:${part("draft", draftId)}`;
