const dateTimeFormat = new Intl.DateTimeFormat("fr-FR", { dateStyle: "long", timeStyle: "short" });

export const formatMcpDate = (value: string | null) => {
  if (value === null) return "Aucune utilisation enregistrée";
  const date = Date.parse(value);
  return Number.isNaN(date) ? "Date indisponible" : dateTimeFormat.format(date);
};
