const longestTypedBurst = 5;

/**
 * Whether quick keys in the search field came from a hand-held scanner. People type the end of a word as quickly: a
 * short burst counts only when it is all that stands in the field.
 */
export const isScanOfText = (code: string, text: string) => code.length > longestTypedBurst || text.trim() === code;
