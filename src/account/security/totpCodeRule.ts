export const totpCodeRule = "Le code TOTP doit contenir exactement six chiffres.";
