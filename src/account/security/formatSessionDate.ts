const dateTimeFormat = new Intl.DateTimeFormat("fr-FR", { dateStyle: "long", timeStyle: "short" });

export const formatSessionDate = (text: string) => {
  const date = Date.parse(text);
  if (Number.isNaN(date)) throw new Error("Une date de session reçue par l’API est invalide.");
  return dateTimeFormat.format(date);
};
