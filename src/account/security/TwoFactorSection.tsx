/*
 * Reads the two-factor status and leads the user through switching it on or off. The switch does
 * not change anything on the server: it records a wish, which opens either the setup panel or the
 * disabling form, and the request leaves when that form is submitted. Confirming a setup updates
 * the cached status and closes the panel, whereas disabling ends with a return to sign-in.
 */
import { useQueryClient } from "@tanstack/react-query";
import { Shield, ShieldCheck } from "lucide-react";
import { useState } from "react";
import * as v from "valibot";
import type { TotpSetup, TwoFactorStatus } from "@/core/records/account";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { formatDateTime } from "@/ui/format";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { StateCard } from "../StateCard";
import { securityApi, securityQueryKey } from "./securityApi";
import { TotpSetupPanel } from "./TotpSetupPanel";
import { TwoFactorDisablingForm } from "./TwoFactorDisablingForm";
import { useReturnToSignIn } from "./useReturnToSignIn";

/**
 * Shared by both forms, so confirming and disabling apply the same length rule and message.
 */
const code = v.pipe(v.string(), v.length(6, "Le code TOTP doit contenir exactement six chiffres."));
const confirmationInput = v.object({ code });
const disablingInput = v.object({
  motDePasse: v.pipe(v.string(), v.nonEmpty("Le mot de passe est obligatoire.")),
  code,
});

const failure = "La double authentification n’a pas pu être modifiée.";

/** Switches the second factor on and off. */
export const TwoFactorSection = ({ sessionId }: { sessionId: string }) => {
  const queryClient = useQueryClient();
  const returnToSignIn = useReturnToSignIn();
  const queryKey = securityQueryKey(sessionId, "twoFactor");
  const status = useLiveQuery(queryKey, securityApi.readTwoFactorStatus, { refreshOn: ["security:2fa:changed"] });
  // False while the status is still loading too, which is why the switch is disabled until there
  // is data.
  const isEnabled = Boolean(status.data?.enabled);

  // What the user asked for with the switch and has not finished; null when nothing is under way.
  const [wish, setWish] = useState<"enable" | "disable" | null>(null);
  // The secret lives here and nowhere else, and only until it is confirmed.
  const [setup, setSetup] = useState<TotpSetup | null>(null);

  // Storing the result is what moves the panel from its first step to the QR code.
  const generate = useAction(securityApi.startTotpSetup, { failure, onSuccess: setSetup });
  const confirmation = useSchemaForm(
    confirmationInput,
    { code: "" },
    {
      latest: undefined,
      submit: ({ code }) => securityApi.confirmTotpSetup(code),
      success: "L’application d’authentification est activée.",
      failure,
      reloadsIfLost: [queryKey],
      onSuccess: (enabled) => {
        // The confirmed status goes into the cache before the wish is cleared; otherwise the
        // switch would fall back to the old status, and show off, until the next read.
        queryClient.setQueryData(queryKey, enabled);
        // Declared further down, which works because this callback runs after the render has
        // defined it.
        close();
      },
    },
  );
  const disabling = useSchemaForm(
    disablingInput,
    { motDePasse: "", code: "" },
    {
      latest: undefined,
      // The return to sign-in waits for the server to accept the proof; a refused password or code
      // leaves the user on the form.
      submit: (proof) => securityApi.disableTwoFactor(proof).then(returnToSignIn),
      success: "La double authentification est désactivée.",
      failure,
      reloadsIfLost: [queryKey],
    },
  );

  // Drops the secret from state and empties both forms, so neither a password nor a code is still
  // there when a form is opened again.
  const close = () => {
    setWish(null);
    setSetup(null);
    for (const form of [confirmation, disabling]) form.reset();
  };
  // Switching off while enabled opens the disabling form, and the switch stays checked because the
  // status still says enabled. Switching off before that just withdraws the wish.
  const turn = (on: boolean) => {
    if (on) setWish("enable");
    else setWish(isEnabled ? "disable" : null);
  };

  // A generated key keeps the panel open even when the wish is back to null; cancelling or
  // confirming clears both.
  const isSettingUp = wish === "enable" || setup !== null;
  return (
    <section className="flex flex-col gap-4">
      <SectionHeader
        titre="Vérification en deux étapes (2FA)"
        infos="Renforcez la protection de votre compte avec un jeton temporaire issu d'une application d'authentification TOTP."
        switchOption={{
          id: "two-factor-switch",
          checked: wish === "enable" || status.data?.enabled,
          disabled: !status.data || generate.isPending || confirmation.isPending || disabling.isPending,
          onChange: turn,
        }}
      />
      <QueryView
        query={status}
        loading="Chargement de la 2FA"
        skeleton={<div className="h-25 animate-pulse rounded-card bg-line/60" />}
      >
        {(loaded) => (isEnabled || !isSettingUp) && <TwoFactorState status={loaded} />}
      </QueryView>
      {isSettingUp && (
        <TotpSetupPanel
          setup={setup}
          form={confirmation}
          isGenerating={generate.isPending}
          onGenerate={() => generate.run()}
          onCancel={close}
        />
      )}
      {wish === "disable" && <TwoFactorDisablingForm form={disabling} onCancel={close} />}
    </section>
  );
};

/**
 * Any method other than "email" is shown as an authenticator application.
 */
const TwoFactorState = ({ status: { enabled, method, enabledAt } }: { status: TwoFactorStatus }) =>
  enabled ? (
    <StateCard icon={ShieldCheck} isGood title="2FA activée">
      <p>{method === "email" ? "Code par email" : "Application d’authentification"}</p>
      {enabledAt && <p className="text-muted text-sm">Activée le {formatDateTime(enabledAt)}</p>}
    </StateCard>
  ) : (
    <StateCard icon={Shield} title="2FA non configurée">
      <p className="text-muted">Activez la vérification en deux étapes pour renforcer la sécurité du compte.</p>
    </StateCard>
  );
