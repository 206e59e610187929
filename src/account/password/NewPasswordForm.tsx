/*
 * Lets the holder of a reset token choose a new password. The schema checks strength and
 * confirmation, then the form sends token and password, refreshes the session if someone was
 * signed in, empties itself and goes to the sign-in page. Other ways out, back to sign-in or to a
 * new link, first give up the form.
 */
import * as v from "valibot";
import { Link } from "@/core/navigation/Link";
import { useRouter } from "@/core/navigation/routerHooks";
import { isLostAnswer } from "@/core/records/apiErrors";
import { useAuth } from "@/core/session/contextAuthentification";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { NewPasswordField } from "../registration/fields/NewPasswordField";
import { isStrongPassword } from "../registration/fields/passwordRules";
import { AccountForm } from "../signIn/AccountForm";
import { describePasswordFailure } from "./describePasswordFailure";
import { passwordResetApi } from "./passwordResetApi";

/**
 * Only words the rule: `isStrongPassword` decides, so the two have to change together.
 */
const tooWeak =
  "Le nouveau mot de passe doit contenir 8 à 128 caractères, une minuscule, une majuscule, un chiffre et un symbole.";
const notConfirmed = "La confirmation ne correspond pas au nouveau mot de passe.";

/**
 * `forward` puts the mismatch under the confirmation field instead of the whole form. With "abc"
 * and "abd", the first field is told that it is too weak and the second that it differs.
 */
const passwordsInput = v.config(
  v.pipe(
    v.object({ newPassword: v.pipe(v.string(), v.check(isStrongPassword, tooWeak)), passwordConfirmation: v.string() }),
    v.forward(
      v.check(({ newPassword, passwordConfirmation }) => passwordConfirmation === newPassword, notConfirmed),
      ["passwordConfirmation"],
    ),
  ),
  // Both errors show together.
  { abortPipeEarly: false },
);

export const NewPasswordForm = ({ token }: { token: string }) => {
  // The end of the session mounts this page anew: `useAnswerRouter` would take it for left.
  const router = useRouter();
  const { utilisateur, reloadSession } = useAuth();
  const form = useSchemaForm(
    passwordsInput,
    { newPassword: "", passwordConfirmation: "" },
    {
      latest: undefined,
      // The password is set first, and only a failure there reaches the user. A failed session
      // reload is swallowed, because by then the password has changed.
      submit: async ({ newPassword }) => {
        await passwordResetApi.setPassword(token, newPassword);
        // Whoever was signed in here no longer is, and the sign-in page would send them on.
        if (utilisateur) await reloadSession().catch(() => {});
      },
      onSuccess: () => {
        form.reset();
        // Replaces the entry, so that going back doesn't return to this form.
        router.replace("/connexion?passwordReset=success");
      },
      // A lost answer leaves open whether the password was changed, so the text suggests trying
      // it.
      failure: (error) =>
        isLostAnswer(error)
          ? "Le serveur n’a pas répondu. Essayez de vous connecter avec le nouveau mot de passe."
          : describePasswordFailure(error),
    },
  );

  const goToSignIn = () => {
    form.giveUp();
    router.push("/connexion");
  };
  return (
    <AccountForm
      form={form}
      submitLabel="Définir le nouveau mot de passe"
      pendingLabel="Validation…"
      otherActions={
        form.error && (
          <Link href="/changement-mdp" className="btn-discret" onClick={form.giveUp}>
            Demander un nouveau lien
          </Link>
        )
      }
      back={{ label: "Retour à la connexion", onClick: goToSignIn }}
    >
      <NewPasswordField
        form={form}
        name="newPassword"
        label="Nouveau mot de passe"
        placeholder="Nouveau mot de passe"
      />
      <NewPasswordField
        form={form}
        name="passwordConfirmation"
        label="Confirmation du nouveau mot de passe"
        placeholder="Confirmez le nouveau mot de passe"
      />
    </AccountForm>
  );
};
