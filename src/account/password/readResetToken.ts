/** The secret of the link that came by e-mail; null when the page was opened without one. */
export const readResetToken = (searchParams: URLSearchParams) => {
  const token = searchParams.get("token");
  if (token !== null && (token === "" || token !== token.trim() || token.length > 300))
    throw new Error("Le jeton de réinitialisation est invalide.");
  return token;
};
