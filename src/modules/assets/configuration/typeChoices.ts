import type { AssetType } from "../records/assetType";

/** Every type, active or not, after the choice of none. */
export const typeChoices = (types: readonly AssetType[]) => [
  { value: "", label: "Tous les types" },
  ...types.map(({ id, name }) => ({ value: String(id), label: name })),
];
