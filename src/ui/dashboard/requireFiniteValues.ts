/** Throws on NaN or an infinite value, rather than draw a misleading chart. */
export const requireFiniteValues = (name: string, values: number[]) => {
  if (!values.every(Number.isFinite)) throw new Error(`Le graphique ${name} contient une valeur invalide.`);
};
