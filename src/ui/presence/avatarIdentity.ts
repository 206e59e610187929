/** Dark enough for white initials: 4.5:1 or more. */
const palette = [
  "#dc2626",
  "#c2410c",
  "#a16207",
  "#047857",
  "#0e7490",
  "#2563eb",
  "#4f46e5",
  "#7c3aed",
  "#be185d",
  "#be123c",
];

/** The fallback avatar: initials, on a colour derived from the name. */
export const avatarIdentity = (name: string | null | undefined) => {
  const displayName = name?.trim() || "Utilisateur";
  const color = palette[Math.abs(hash(displayName)) % palette.length];
  return { initials: initialsOf(displayName), color };
};

const initialsOf = (name: string) => {
  const [first = "", second] = name.split(/\s+/);
  const letters = second
    ? firstCharacters(first, 1) + firstCharacters(second, 1)
    : firstCharacters(plain(first) || first, 2);
  return letters.toUpperCase();
};

const plain = (word: string) => word.replace(/[^a-z\d]/gi, "");
const firstCharacters = (word: string, count: number) => [...word].slice(0, count).join("");

const hash = (text: string) => {
  let value = 0;
  for (let index = 0; index < text.length; index++) value = (Math.imul(value, 31) + text.charCodeAt(index)) | 0;
  return value;
};
