/** French puts a space inside quotation marks and before some signs: no line begins or ends there. */
export const keepSignsWithWords = (text: string) =>
  text.replaceAll("« ", "«\u00a0").replace(/ (?=[:;!?»·])/g, "\u00a0");
