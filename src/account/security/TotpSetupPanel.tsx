/*
 * Shows one of two steps, chosen by whether a setup has been received: first an invitation to
 * generate the key, then the QR code and secret beside a form for the code. It holds no state of
 * its own. The parent owns the setup and the form, and moves the panel on by passing a setup in
 * after onGenerate has been called.
 */
import { Smartphone } from "lucide-react";
import { Image } from "@/core/navigation/Image";
import type { TotpSetup } from "@/core/records/account";
import { Button } from "@/ui/buttons/Button";
import { Field } from "@/ui/form/Field";
import type { SchemaForm } from "@/ui/form/useSchemaForm";
import { AccountForm } from "../signIn/AccountForm";
import { VerificationCodeInput } from "../signIn/VerificationCodeInput";

type TotpSetupPanelProps = {
  /**
   * Null until a key has been generated; setting it back to null returns the panel to its first
   * step.
   */
  setup: TotpSetup | null;
  form: SchemaForm<{ code: string }, { code: string }>;
  /**
   * Keeps the button busy while the key is being requested.
   */
  isGenerating: boolean;
  onGenerate: () => void;
  /**
   * Reached from the second step alone; the first has no cancel button, and is left through
   * whatever the parent offers.
   */
  onCancel: () => void;
};

/** Links an authenticator application to the account: its key first, then a code that shows that it has it. */
export const TotpSetupPanel = ({ setup, form, isGenerating, onGenerate, onCancel }: TotpSetupPanelProps) => (
  <div className="card flex flex-col gap-4">
    <div>
      <h3 className="font-semibold">Application d’authentification</h3>
      <p className="text-muted">Google Authenticator ou toute application TOTP compatible.</p>
    </div>
    {setup ? (
      <SetupConfirmation setup={setup} form={form} onCancel={onCancel} />
    ) : (
      <>
        <p>
          À chaque connexion, cette application vous donnera un code à saisir après votre mot de passe. Installez-la sur
          votre téléphone, puis continuez.
        </p>
        <Button look="main" icon={Smartphone} busy={isGenerating} className="self-start" onClick={onGenerate}>
          Générer le QR code
        </Button>
      </>
    )}
  </div>
);

/**
 * Narrows setup to a value that is present, so the second step can read the secret and the QR code
 * without checks of its own.
 */
type SetupConfirmationProps = Pick<TotpSetupPanelProps, "form" | "onCancel"> & { setup: TotpSetup };

/**
 * Both ways of passing the key come from the same setup: the image for scanning, the text for
 * typing by hand. A new setup would replace the two together, and a code from the earlier key
 * would no longer belong to what is shown.
 */
const SetupConfirmation = ({ setup, form, onCancel }: SetupConfirmationProps) => (
  <div className="flex flex-wrap gap-6">
    <div className="flex max-w-60 flex-col gap-3">
      <p className="text-muted">1. Scannez ce QR code avec votre application, ou saisissez-y la clé secrète.</p>
      <Image
        src={setup.qrCodeDataUrl}
        alt="QR code de configuration TOTP"
        width={172}
        height={172}
        className="rounded-control border border-line"
      />
      <div>
        <span className="text-muted text-sm">Clé secrète</span>
        <code className="block select-all break-all font-semibold">{setup.secret}</code>
        <p className="mt-1 text-muted text-sm">
          Notez-la en lieu sûr. Si vous perdez ce téléphone, saisissez-la sur un autre : vous y retrouverez vos codes.
        </p>
      </div>
    </div>
    <div className="min-w-0 flex-1 basis-64">
      <AccountForm
        text="2. Recopiez le code que l’application affiche. Il change toutes les 30 secondes."
        form={form}
        submitLabel="Confirmer"
        pendingLabel="Vérification…"
        back={{ label: "Annuler", onClick: onCancel }}
      >
        <Field form={form} name="code">
          {(binding) => (
            <VerificationCodeInput {...binding} id="totp-setup-code" name="code" label="Code à 6 chiffres" />
          )}
        </Field>
      </AccountForm>
    </div>
  </div>
);
