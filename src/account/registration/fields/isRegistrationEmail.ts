/** An address as the platform keeps it: in lower case, without a space. */
export const isRegistrationEmail = (text: string) =>
  text === text.toLowerCase() && /^[^\s@]+@[^\s@]+\.[^\s@]{2,}$/.test(text);
