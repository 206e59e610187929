/** Says whom to ask, wherever a member’s role refuses something and no other way leads on. */
export const askManager = "Demandez à un responsable de cet espace.";
