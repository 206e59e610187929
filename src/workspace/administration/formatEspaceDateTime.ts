const dateTimeFormat = new Intl.DateTimeFormat("fr-MG", {
  dateStyle: "medium",
  timeStyle: "short",
  timeZone: "Indian/Antananarivo",
});

export const formatEspaceDateTime = (text: string) => {
  const date = Date.parse(text);
  if (Number.isNaN(date)) throw new Error(`La date ${text} est invalide dans le contrat API.`);
  return dateTimeFormat.format(date);
};

export const formatOptionalEspaceDateTime = (text: string | null) =>
  text === null ? "Non renseignée" : formatEspaceDateTime(text);
