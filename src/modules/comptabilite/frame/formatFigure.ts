const figureFormat = new Intl.NumberFormat("fr-MG", { maximumFractionDigits: 6 });

/** A figure of the books without its currency, whole: an amount has up to four decimals, an exchange rate six. */
export const formatFigure = (figure: number) => figureFormat.format(figure);
