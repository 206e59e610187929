/** As a keyboard without French letters writes them: "cœur" is "coeur". */
export const withoutAccents = (text: string) =>
  text.normalize("NFD").replace(/\p{M}/gu, "").replaceAll("œ", "oe").replaceAll("Œ", "OE");
