const palette = [
  "#ef4444",
  "#f97316",
  "#f59e0b",
  "#10b981",
  "#06b6d4",
  "#3b82f6",
  "#6366f1",
  "#8b5cf6",
  "#ec4899",
  "#f43f5e",
];

/** What stands for somebody without a picture: two letters on a colour, the same wherever the name is. */
export const avatarIdentity = (name: string | null | undefined) => {
  const displayName = name?.trim() || "Utilisateur";
  const color = palette[Math.abs(hash(displayName)) % palette.length];
  return { displayName, initials: initialsOf(displayName), color };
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
