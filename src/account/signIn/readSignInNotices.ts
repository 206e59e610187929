const notices = [
  {
    parameter: "registration",
    value: "sessionActivationFailed",
    text: "Votre compte a bien été créé, mais la session automatique n’a pas pu être activée. Reconnectez-vous avec votre méthode habituelle.",
    refusal: "L’état de finalisation de l’inscription est invalide.",
  },
  {
    parameter: "passwordReset",
    value: "success",
    text: "Votre mot de passe a été réinitialisé. Vous pouvez maintenant vous connecter.",
    refusal: "L’état de réinitialisation du mot de passe est invalide.",
  },
];

/** What the pages that lead here have to say. */
export const readSignInNotices = (searchParams: URLSearchParams) =>
  notices.flatMap(({ parameter, value, text, refusal }) => {
    const given = searchParams.get(parameter);
    if (given === null) return [];
    if (given !== value) throw new Error(refusal);
    return [text];
  });
