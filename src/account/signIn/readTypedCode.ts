/** The digits of a six-digit code, also when it is pasted as "123 456". */
export const readTypedCode = (text: string) => text.replace(/[^0-9]/g, "").slice(0, 6);
