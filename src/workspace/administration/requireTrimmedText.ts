/** Refuses an empty or untrimmed text; the label comes with its article ("Le nom"). */
export const requireTrimmedText = (value: string, label: string) => {
  if (value === "") throw new Error(`${label} est obligatoire.`);
  if (value !== value.trim()) throw new Error(`${label} ne doit pas commencer ou finir par un espace.`);
};
