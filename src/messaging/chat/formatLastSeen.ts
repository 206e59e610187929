/** The presence text of an offline user. `lastSeen` is undefined until it is loaded. */
export const formatLastSeen = (lastSeen: string | null | undefined) => {
  if (lastSeen === undefined) return "Dernière activité non chargée";
  if (lastSeen === null) return "Aucune activité enregistrée";
  const moment = Date.parse(lastSeen);
  if (Number.isNaN(moment)) throw new Error("La date de dernière activité est invalide.");
  // A date in the future counts as now: the device's clock may be behind the server's.
  const seconds = Math.floor((Date.now() - moment) / 1000);
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  if (seconds <= 30) return "En ligne à l’instant";
  if (seconds <= 60) return "En ligne il y a 30 s";
  if (minutes < 60) return `En ligne il y a ${minutes} min`;
  if (hours < 24) return `En ligne il y a ${hours} h`;
  return `En ligne il y a ${Math.floor(hours / 24)} j`;
};
