import { Smartphone } from "lucide-react";
import { useState } from "react";
import { Image } from "@/core/navigation/Image";
import type { TotpSetup, TwoFactorStatus } from "@/core/records/account";
import { Button } from "@/ui/buttons/Button";
import { AccountForm } from "../signIn/AccountForm";
import type { Attempt } from "../signIn/useAttempt";
import { VerificationCodeInput } from "../signIn/VerificationCodeInput";
import { securityApi } from "./securityApi";
import { totpCodeRule } from "./totpCodeRule";

type TotpSetupPanelProps = {
  setup: TotpSetup | null;
  attempt: Attempt;
  onSetup: (setup: TotpSetup) => void;
  onEnabled: (status: TwoFactorStatus) => void;
  onCancel: () => void;
};

/** Links an authenticator application to the account: its key first, then a code that shows that it has it. */
export const TotpSetupPanel = ({ setup, attempt, onSetup, onEnabled, onCancel }: TotpSetupPanelProps) => (
  <div className="card flex flex-col gap-4">
    <div>
      <h3 className="font-semibold">Application d’authentification</h3>
      <p className="text-muted">Google Authenticator ou toute application TOTP compatible.</p>
    </div>
    {setup ? (
      <SetupConfirmation setup={setup} attempt={attempt} onEnabled={onEnabled} onCancel={onCancel} />
    ) : (
      <>
        <p>
          À chaque connexion, cette application vous donnera un code à saisir après votre mot de passe. Installez-la sur
          votre téléphone, puis continuez.
        </p>
        {attempt.error && (
          <p role="alert" className="text-danger">
            {attempt.error}
          </p>
        )}
        <Button
          look="main"
          icon={Smartphone}
          busy={attempt.busy}
          className="self-start"
          onClick={() => attempt.attempt(async () => onSetup(await securityApi.startTotpSetup()))}
        >
          Générer le QR code
        </Button>
      </>
    )}
  </div>
);

type SetupConfirmationProps = Omit<TotpSetupPanelProps, "setup" | "onSetup"> & { setup: TotpSetup };

const SetupConfirmation = ({ setup, attempt, onEnabled, onCancel }: SetupConfirmationProps) => {
  const [code, setCode] = useState("");
  const confirm = () => {
    if (code.length !== 6) return attempt.setError(totpCodeRule);
    attempt.attempt(async () => onEnabled(await securityApi.confirmTotpSetup(code)));
  };
  return (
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
        </div>
      </div>
      <div className="min-w-0 flex-1 basis-64">
        <AccountForm
          text="2. Recopiez le code que l’application affiche. Il change toutes les 30 secondes."
          attempt={attempt}
          action="Confirmer"
          busyAction="Vérification…"
          onSubmit={confirm}
          back={{ label: "Annuler", onClick: onCancel }}
        >
          <VerificationCodeInput
            id="totp-setup-code"
            name="code"
            label="Code à 6 chiffres"
            value={code}
            onChange={(typed) => {
              attempt.setError(null);
              setCode(typed);
            }}
          />
        </AccountForm>
      </div>
    </div>
  );
};
