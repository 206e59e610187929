import type { SystemRole, UtilisateurProfile } from "@/core/records/account";
import type { Espace, EspaceMemberStatus, EspaceRole } from "@/core/records/espace";
import { collection, type Store } from "./store";
import { now } from "./time";

/** A stored account: its profile, credentials and status. */
export type Utilisateur = Omit<UtilisateurProfile, "profilComplet"> & {
  email: string;
  /** Whether its owner has shown that they read the e-mails sent there. Until then, it may be somebody else's. */
  emailProven: boolean;
  passwordHash: string;
  accountType: "customer" | "staff";
  statut: "active" | "suspended" | "disabled" | "archived";
  systemRoles: SystemRole[];
  verified: boolean;
  totpSecret: string | null;
  /** That of the last code that opened a session: none opens a second one. */
  lastTotpStep: number | null;
  twoFactorEnabledAt: string | null;
  /** Whether anybody may send this person a contact request. */
  allowAllContact: boolean;
};
export const utilisateurs = collection<Utilisateur>()("utilisateurs", "utilisateurId");

type NewUtilisateur = Pick<Utilisateur, "email" | "passwordHash" | "nom" | "prenom" | "telephone"> &
  Partial<Utilisateur>;

export const addUtilisateur = (store: Store, person: NewUtilisateur) =>
  store(utilisateurs).add({
    emailProven: true,
    photo: null,
    dateNaissance: null,
    adresse: null,
    accountType: "customer",
    statut: "active",
    systemRoles: [],
    verified: false,
    totpSecret: null,
    lastTotpStep: null,
    twoFactorEnabledAt: null,
    allowAllContact: true,
    dateCreation: now(),
    dateModification: now(),
    ...person,
  });

export const findByEmail = (store: Store, email: string) =>
  store(utilisateurs).find({ email: email.trim().toLowerCase() });

export const personName = ({ prenom, nom, email }: Pick<Utilisateur, "prenom" | "nom" | "email">) =>
  [prenom, nom].filter(Boolean).join(" ") || email;

export const isProfileComplete = ({ nom, prenom, telephone }: Utilisateur) => Boolean(nom && prenom && telephone);

export type StoredEspace = Espace & { fuseauHoraire: string; devise: string };
export const espaces = collection<StoredEspace>()("espaces", "espaceId");

/** A person's membership of a workspace. */
export type Membre = {
  espaceMembreId: number;
  espaceId: number;
  utilisateurId: number;
  role: EspaceRole;
  status: EspaceMemberStatus;
  joinedAt: string;
  dateCreation: string;
  dateModification: string;
};
export const membres = collection<Membre>()("membres", "espaceMembreId");
