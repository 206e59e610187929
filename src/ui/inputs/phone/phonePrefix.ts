/** "+", or "00" followed by a digit. */
export const isInternationalPhone = (value: string) => /^(\+|00\d)/.test(value.trim());

export const toPlusPrefix = (value: string) => value.trim().replace(/^00/, "+");
