const countFormat = new Intl.NumberFormat("fr-FR");

/** "2 factures", but "1 facture" and "0 facture": French has the singular below two. */
export const countOf = (count: number, one: string, many = `${one}s`) =>
  `${countFormat.format(count)} ${count < 2 ? one : many}`;
