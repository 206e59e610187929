/** A chart without one of its figures would lie: it isn't drawn at all. */
export const requireFiniteValues = (name: string, values: number[]) => {
  if (!values.every(Number.isFinite)) throw new Error(`Le graphique ${name} contient une valeur invalide.`);
};
