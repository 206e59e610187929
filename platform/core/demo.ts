const people = { hanta: 1, tiana: 2, mamy: 3, noro: 4, solo: 5 };

export type DemoPerson = keyof typeof people;

/**
 * The ids of the demo records that all areas build on. Hanta owns both workspaces. At the Épicerie, Noro is admin, Tiana
 * accountant and Mamy employee; at the Café, Tiana is cashier. Solo belongs to none.
 */
export const demo = {
  ...people,
  epicerie: 1,
  cafe: 2,
  /** Places: the Épicerie's shop and store, the Café's room. */
  boutique: 1,
  entrepot: 2,
  salle: 3,
};
