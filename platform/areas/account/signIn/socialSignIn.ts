/*
 * Lets people in through an identity that Google or Facebook confirms, and ties such identities to
 * accounts. The same routes are registered once for each provider. A proof whose subject is
 * already linked signs in at once; otherwise the identity waits in a ticket, and the answer tells
 * the client whether to link an existing account or register a new one. Both of those routes find
 * the ticket again by its challengeId and end in finish, which links, closes the ticket and signs
 * in. A person who is already signed in links directly, without a ticket.
 */
import { addUtilisateur, findByEmail, type Utilisateur, utilisateurs } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { hashPassword, isPassword } from "@platform/core/auth/passwords";
import { newSecret } from "@platform/core/auth/secrets";
import { signInAs } from "@platform/core/auth/signIn";
import { ticketsOf } from "@platform/core/auth/tickets";
import { emailAddress } from "@platform/core/http/inputs";
import { invalidField, orRefuse, Refusal } from "@platform/core/refusal";
import { publicScope, userScope } from "@platform/core/scopes";
import { collection, type Store } from "@platform/core/store";
import * as v from "valibot";
import type { LoginResult } from "@/core/records/account";
import { optionalText, parseInput, requiredText } from "@/core/records/inputs";
import { birthDate } from "../personalProfile";
import { findProviderIdentity, type ProviderIdentity } from "./providerIdentities";

/**
 * `proof` is the body field that carries the provider's token. It indexes the parsed proofInput,
 * so it must be one of that schema's keys.
 */
const providers = {
  google: { name: "Google", proof: "credential" },
  facebook: { name: "Facebook", proof: "accessToken" },
} as const;
type Provider = keyof typeof providers;

/** An account that opens with a provider's sign-in. */
type SocialLink = {
  socialLinkId: number;
  provider: Provider;
  /**
   * Sign-in searches by provider and subject, never by address, so a link survives a change of
   * address on either side.
   */
  subject: string;
  /**
   * The address that the provider told when the link was made, null if it told none. It isn't
   * updated afterwards, and removeUnprovenLinks compares it with the account's own.
   */
  email: string | null;
  utilisateurId: number;
};
export const socialLinks = collection<SocialLink>()("socialLinks", "socialLinkId");

/**
 * The client goes on according to `status`. An account to link was found by its address, so that
 * challenge has one; a registration may come without, and the person then types it.
 */
type SocialAuthResult =
  | { status: "login"; login: LoginResult }
  | { status: "requiresAccountLink"; challenge: { challengeId: string; email: string; expiration: string } }
  | {
      status: "requiresRegistration";
      challenge: {
        challengeId: string;
        email: string | null;
        nomSuggere: string | null;
        prenomSuggere: string | null;
        expiration: string;
      };
    };

/**
 * Both fields are optional because the two providers share this schema; readIdentity looks only at
 * the one that its provider uses.
 */
const proofInput = v.object({ credential: v.optional(v.string()), accessToken: v.optional(v.string()) });
const challengeInput = v.object({ challengeId: v.string() });
const passwordInput = v.object({ motDePasse: v.string() });
const personInput = v.object({
  email: emailAddress,
  nom: requiredText(100),
  prenom: requiredText(100),
  telephone: optionalText(64),
  dateNaissance: birthDate,
});

/** Signing in with Google or Facebook, and linking them to an account. */
export const socialSignIn: Area = ({ get, post }) => {
  get("/auth/google/config", publicScope, () => ({ enabled: true, clientId: "local-platform" }));
  get("/auth/facebook/config", publicScope, () => ({ enabled: true, appId: "local-platform", graphVersion: "v1.0" }));

  for (const provider of ["google", "facebook"] as const) {
    const { name, proof } = providers[provider];
    // The provider is part of the ticket's kind, which keeps the challenges of Google and Facebook
    // apart.
    const challenges = ticketsOf<ProviderIdentity>(`${provider}Challenge`, 15);

    const readIdentity = (body: unknown) =>
      orRefuse(
        findProviderIdentity(parseInput(proofInput, body)[proof]),
        `${name} n’a pas reconnu cette connexion. Réessayez.`,
        "invalidCredentials",
        401,
      );

    // The link and register routes call this once themselves and once more through finish, so the
    // ticket has to stay open until finish closes it.
    const findChallenge = ({ store, body }: RouteContext) =>
      orRefuse(
        challenges.find(store, parseInput(challengeInput, body).challengeId),
        `Cette connexion a expiré. Recommencez avec ${name}.`,
        "invalidState",
        409,
      );

    /** Links the identity that waited for an answer, and lets its owner in. */
    const finish = (context: RouteContext, utilisateur: Utilisateur): SocialAuthResult => {
      const { ticketId, content } = findChallenge(context);
      // This may throw a conflict, in which case the ticket isn't closed and nobody is signed in.
      link(context.store, provider, content, utilisateur);
      challenges.close(context.store, ticketId);
      return { status: "login", login: signInAs(context, utilisateur) };
    };

    post(`/auth/${provider}`, publicScope, (context): SocialAuthResult => {
      const { store, body } = context;
      const identity = readIdentity(body);
      const { subject, email, nom, prenom } = identity;
      const known = store(socialLinks).find({ provider, subject });
      const utilisateur = known && store(utilisateurs).get(known.utilisateurId);
      if (utilisateur) return { status: "login", login: signInAs(context, utilisateur) };

      const { key: challengeId, expiration } = challenges.open(store, identity);
      // A matching address alone doesn't open the account: the client must come back with its
      // password. With no address told, or one that no account has, the person is asked to
      // register, with the provider's names as suggestions.
      return email && findByEmail(store, email)
        ? { status: "requiresAccountLink", challenge: { challengeId, email, expiration } }
        : {
            status: "requiresRegistration",
            challenge: { challengeId, email, nomSuggere: nom, prenomSuggere: prenom, expiration },
          };
    });

    post(`/auth/${provider}/link`, publicScope, (context) => {
      const { store, body } = context;
      // The account comes from the address in the ticket, not from anything in the body, so the
      // password is checked against the account that the provider's address points to.
      const utilisateur = orRefuse(
        findByEmail(store, findChallenge(context).content.email ?? ""),
        "Ce compte n’existe plus.",
      );
      if (!isPassword(parseInput(passwordInput, body).motDePasse, utilisateur.passwordHash))
        throw invalidField("motDePasse", "Le mot de passe est incorrect.");
      return finish(context, utilisateur);
    });

    post(`/auth/${provider}/register`, publicScope, (context) => {
      const { store, body } = context;
      // What the provider told wins over what was typed.
      const identity = findChallenge(context).content;
      // Nulls are left out so that they don't erase what was typed. If the provider told a name
      // but no address, the typed address is kept and the typed name is replaced. Merging before
      // parsing puts the provider's values through the same checks as typed ones.
      const told = Object.entries(identity).filter(([, value]) => value !== null);
      const person = parseInput(personInput, { ...Object(body), ...Object.fromEntries(told) });
      // The address may have been typed just now, or an account may have taken it since the
      // challenge was opened.
      if (findByEmail(store, person.email))
        throw new Refusal(409, "emailAlreadyRegistered", "Un compte existe déjà avec cette adresse.", {
          fieldErrors: { email: ["Un compte existe déjà avec cette adresse. Connectez-vous pour l’associer."] },
        });
      // The address counts as proven only when the provider told it; a typed one starts unproven.
      const utilisateur = addUtilisateur(store, {
        ...person,
        emailProven: identity.email !== null,
        // Nobody knows it: its owner can choose one by e-mail.
        passwordHash: hashPassword(newSecret()),
      });
      return finish(context, utilisateur);
    });

    get(`/account/links/${provider}`, userScope, ({ store, utilisateur: { utilisateurId } }) => {
      // One row is enough, because link refuses a second one for the same provider and account.
      const existing = store(socialLinks).find({ provider, utilisateurId });
      return { linked: existing !== undefined, providerEmail: existing?.email ?? null };
    });

    post(`/account/links/${provider}`, userScope, ({ store, utilisateur, body }) => {
      link(store, provider, readIdentity(body), utilisateur);
    });
  }
};

/** Whoever registered through a provider may have typed an address that isn't theirs. */
export const removeUnprovenLinks = (store: Store, utilisateurId: number) => {
  // Links whose address equals the account's current one stay. A link without an address goes too,
  // since null never equals it.
  const { email } = store(utilisateurs).require(utilisateurId);
  for (const { socialLinkId, email: provenEmail } of store(socialLinks).where({ utilisateurId }))
    if (provenEmail !== email) store(socialLinks).remove(socialLinkId);
};

const link = (
  store: Store,
  provider: Provider,
  { subject, email }: ProviderIdentity,
  { utilisateurId }: Utilisateur,
) => {
  const { name } = providers[provider];
  // Two rules, in this order: an identity opens one account, and an account has one identity per
  // provider. Linking the same identity twice to the same account therefore meets the first
  // refusal.
  if (store(socialLinks).find({ provider, subject }))
    throw new Refusal(409, "conflict", `Ce compte ${name} est déjà associé à un compte Brevantil.`);
  if (store(socialLinks).find({ provider, utilisateurId }))
    throw new Refusal(409, "conflict", `Un autre compte ${name} est déjà associé au vôtre.`);
  store(socialLinks).add({ provider, subject, email, utilisateurId });
};
