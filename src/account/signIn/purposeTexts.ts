import { purposeOf } from "@/core/navigation/tasmioPublicAccess";

const texts = {
  document: {
    title: "Gardez vos documents",
    text: "Pour les enregistrer et les télécharger, créez un compte et un espace : c’est gratuit.",
  },
  offer: {
    title: "Postulez à cette offre d’emploi",
    text: "Pour postuler, créez un compte et un espace : c’est gratuit.",
  },
  plan: { title: "Choisissez votre offre", text: "Créez d’abord un compte gratuit, ou connectez-vous." },
};

/** What the account is wanted for, where the page that comes after it says so. */
export const purposeTextsOf = (redirect: string | null) => {
  const purpose = purposeOf(redirect);
  return purpose && texts[purpose];
};
