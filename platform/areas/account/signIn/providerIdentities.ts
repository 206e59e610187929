/** Whom a provider's proof stands for. */
export type ProviderIdentity = {
  subject: string;
  email: string | null;
  nom: string | null;
  prenom: string | null;
  telephone: string | null;
};

type DemoIdentity = Partial<ProviderIdentity> & { proof: string; subject: string };

/**
 * The proofs that the shell's stand-in can bring, in place of asking Google and Facebook. The first one of each is
 * what a plain browser sends.
 */
const identities: DemoIdentity[] = [
  { proof: "demo-google-credential", subject: "google-hanta", email: "hanta@brevantil.test" },
  { proof: "demo-google-two-factor", subject: "google-noro", email: "noro@brevantil.test" },
  { proof: "demo-google-known-email", subject: "google-tiana", email: "tiana@brevantil.test" },
  { proof: "demo-google-newcomer", subject: "google-lova", email: "lova@example.test", nom: "Rasoa", prenom: "Lova" },
  {
    proof: "demo-facebook-token",
    subject: "facebook-fara",
    nom: "Ranaivo",
    prenom: "Fara",
    telephone: "+261341200066",
  },
  { proof: "demo-facebook-linked", subject: "facebook-mamy", email: "mamy@brevantil.test" },
  { proof: "demo-facebook-two-factor", subject: "facebook-noro", email: "noro@brevantil.test" },
  { proof: "demo-facebook-known-email", subject: "facebook-tiana", email: "tiana@brevantil.test" },
];

export const findProviderIdentity = (sentProof: string | undefined): ProviderIdentity | undefined => {
  const known = identities.find(({ proof }) => proof === sentProof);
  if (!known) return undefined;
  const { subject, email = null, nom = null, prenom = null, telephone = null } = known;
  return { subject, email, nom, prenom, telephone };
};
