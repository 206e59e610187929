/*
 * Shows the profile of the account just created, as read back from the platform and not from what
 * was typed. The query fetches and checks the profile in one go, so a missing name arrives as a
 * query error like a failed request does. The render then has three outcomes, tried in this order:
 * the profile, the loading bubble, and a notice with a retry.
 */
import { AccountNotice } from "@/account/signIn/AccountNotice";
import { describeFailure } from "@/account/signIn/describeFailure";
import { utilisateursApi } from "@/core/api/utilisateursApi";
import type { UtilisateurProfile } from "@/core/records/account";
import { Button } from "@/ui/buttons/Button";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";

type RegistrationSummaryProps = { email: string; onContinue: () => void };

/**
 * Both texts begin by saying that the account exists, so that a failed reading isn't taken for a
 * failed registration.
 */
const describeProfileFailure = describeFailure(
  "Le compte est créé, mais son profil ne peut pas être relu pour le moment.",
  "Le compte est créé, mais le profil a renvoyé une erreur non conforme.",
);

/** Every new account has its two names; the telephone is optional. */
const readNewProfile = ({ nom, prenom, telephone }: UtilisateurProfile) => {
  // An empty text is refused as well as null. After these two checks both names can be displayed
  // without a fallback.
  if (!nom) throw new Error("Le profil créé ne contient pas de nom.");
  if (!prenom) throw new Error("Le profil créé ne contient pas de prénom.");
  return { nom, prenom, telephone };
};

/** What was created, as the platform has kept it. */
export const RegistrationSummary = ({ email, onContinue }: RegistrationSummaryProps) => {
  // The check runs inside the query function. Thrown there, its error reaches the notice below and
  // can be retried, instead of breaking the render.
  const {
    data: profile,
    error,
    isFetching,
    refetch,
  } = useLiveQuery(["newProfile"], async () => readNewProfile(await utilisateursApi.getProfile()));

  // Tested first, so a profile already held stays on screen whatever the other two values say.
  // Rows without a value are filtered out, so an account with no telephone shows three rows
  // instead of four.
  if (profile)
    return (
      <section className="flex flex-col gap-4">
        <div>
          <h2 className="text-lg font-semibold">Votre compte est prêt</h2>
          <p className="mt-1 text-muted">
            L’identité et le profil personnel ont été créés. Les espaces se créent ou se rejoignent séparément.
          </p>
        </div>
        <dl className="divide-y divide-line">
          {[
            ["Email", email],
            ["Nom", profile.nom],
            ["Prénom", profile.prenom],
            ["Téléphone", profile.telephone],
          ]
            .filter(([, value]) => value)
            .map(([term, value]) => (
              <div key={term} className="flex justify-between gap-4 py-2">
                <dt className="text-muted">{term}</dt>
                <dd className="text-right wrap-anywhere">{value}</dd>
              </div>
            ))}
        </dl>
        <Button look="main" onClick={onContinue}>
          Continuer
        </Button>
      </section>
    );
  // Comes before the notice so that a retry shows the bubble while it runs, even if the previous
  // error is still held.
  if (isFetching) return <LoadingBubble label="Préparation du résumé" />;
  return (
    <AccountNotice title="Compte créé" text={describeProfileFailure(error)}>
      <Button look="main" onClick={() => refetch()}>
        Relire le profil
      </Button>
    </AccountNotice>
  );
};
