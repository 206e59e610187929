/** Which workspace the person has just joined. */
export const readAcceptedEspaceId = (searchParams: URLSearchParams) => {
  const given = searchParams.get("espaceId");
  if (given === null) throw new Error("L’identifiant de l’espace accepté est obligatoire.");
  // The pattern refuses "0" and "007"; the safe-integer test refuses "9007199254740993", which
  // `Number` would silently round to 9007199254740992.
  if (!/^[1-9][0-9]*$/.test(given) || !Number.isSafeInteger(Number(given)))
    throw new Error("L’identifiant de l’espace accepté est invalide.");
  return Number(given);
};
