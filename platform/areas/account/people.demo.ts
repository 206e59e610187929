/*
 * Fills a new store with the demo accounts and offers ways to recognise them later. The table
 * gives the personal details, and the short lists of logins decide who has a second factor, a
 * verified identity or no photo. All accounts share one password hash, and their e-mail domain
 * sets them apart from accounts that are registered afterwards.
 */
import { addUtilisateur, type Utilisateur, utilisateurs } from "@platform/core/accounts";
import type { DemoData } from "@platform/core/area";
import { hashPassword, isPassword } from "@platform/core/auth/passwords";
import { newTotpSecret } from "@platform/core/auth/totp";
import { type DemoPerson, demo } from "@platform/core/demo";
import { demoPicture } from "@platform/core/demoPicture";
import type { Store } from "@platform/core/store";
import { daysAgo } from "@platform/core/time";

/** The password of every demo account. */
export const demoPassword = process.env.BREVANTIL_DEMO_PASSWORD || "brevantil-demo";
/** Hashed once: it is the slow part of a fresh platform, and each test starts one. */
export const demoPasswordHash = hashPassword(demoPassword);

const adresse = "Antananarivo, Madagascar";
/**
 * The intersection makes name and telephone mandatory in each entry, though the telephone may be
 * null, and leaves other account fields optional.
 */
const people: (Pick<Utilisateur, "prenom" | "nom" | "telephone"> & Partial<Utilisateur> & { login: DemoPerson })[] = [
  { login: "hanta", prenom: "Hanta", nom: "Rakoto", telephone: "+261341200011", dateNaissance: "1986-04-17", adresse },
  { login: "tiana", prenom: "Tiana", nom: "Rabe", telephone: "+261331200022", dateNaissance: "1991-11-02", adresse },
  { login: "mamy", prenom: "Mamy", nom: "Andria", telephone: "+261321200033", dateNaissance: "1998-07-23", adresse },
  { login: "noro", prenom: "Noro", nom: "Razafy", telephone: "+261341200044", dateNaissance: "1989-01-30", adresse },
  { login: "solo", prenom: "Solo", nom: "Ravelo", telephone: null },
];
const withTwoFactor = ["noro"];
const verified = ["hanta", "tiana", "noro"];
const withoutPhoto = ["solo"];

export const peopleDemo: DemoData = (store) => {
  // The position in the table sets the age of the account: the first is 400 days old, the second
  // 370, the fifth 280. Reordering the table therefore changes the creation dates.
  people.forEach(({ login, ...person }, index) => {
    addUtilisateur(store, {
      ...person,
      utilisateurId: demo[login],
      email: `${login}@brevantil.test`,
      passwordHash: demoPasswordHash,
      photo: withoutPhoto.includes(login) ? null : demoPicture(store, "compte", login),
      verified: verified.includes(login),
      totpSecret: withTwoFactor.includes(login) ? newTotpSecret() : null,
      twoFactorEnabledAt: withTwoFactor.includes(login) ? daysAgo(90) : null,
      dateCreation: daysAgo(400 - index * 30),
      dateModification: daysAgo(40),
    });
  });
};

export const listDemoAccounts = (store: Store): Utilisateur[] =>
  store(utilisateurs).where(({ email }) => email.endsWith("@brevantil.test"));

/**
 * This turns false once the account has another password.
 */
export const hasDemoPassword = ({ passwordHash }: Utilisateur) => isPassword(demoPassword, passwordHash);
