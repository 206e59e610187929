const figureFormat = new Intl.NumberFormat("fr-MG", { maximumFractionDigits: 4 });

/** An amount without its currency. All four decimals show, or a difference of 0.0001 would read as 0. */
export const formatFigure = (amount: number) => figureFormat.format(amount);
