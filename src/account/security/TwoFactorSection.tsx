import { useQuery, useQueryClient } from "@tanstack/react-query";
import { Shield, ShieldCheck } from "lucide-react";
import { useState } from "react";
import { useSocketContext } from "@/core/realtime/contextSocket";
import { useSocketEvent } from "@/core/realtime/useSocketEvent";
import type { TotpSetup, TwoFactorStatus } from "@/core/records/account";
import { askedOnce } from "@/ui/data/askedOnce";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { showToast } from "@/ui/toasts/showToast";
import { StateCard } from "../StateCard";
import { useAttempt } from "../signIn/useAttempt";
import { formatSessionDate } from "./formatSessionDate";
import { securityApi } from "./securityApi";
import { securityQueryKey } from "./securityQueryKey";
import { TotpSetupPanel } from "./TotpSetupPanel";
import { TwoFactorDisablingForm } from "./TwoFactorDisablingForm";

const describeFailure = (failure: unknown) =>
  getErrorMessage(failure, "La double authentification n’a pas pu être modifiée.");

/** Switches the second factor on and off. */
export const TwoFactorSection = ({ sessionId }: { sessionId: string }) => {
  const queryClient = useQueryClient();
  const { socket } = useSocketContext();
  const queryKey = securityQueryKey(sessionId, "twoFactor");
  const {
    data: status,
    error,
    isFetching,
    refetch,
  } = useQuery({ queryKey, queryFn: securityApi.readTwoFactorStatus, ...askedOnce });
  useSocketEvent(socket, "security:2fa:changed", () => queryClient.invalidateQueries({ queryKey }));

  const [wish, setWish] = useState<"enable" | "disable" | null>(null);
  // The secret lives here and nowhere else, and only until it is confirmed.
  const [setup, setSetup] = useState<TotpSetup | null>(null);
  const attempt = useAttempt(describeFailure, ["motDePasse"]);

  const close = () => {
    setWish(null);
    setSetup(null);
    attempt.setError(null);
  };
  const turn = (on: boolean) => {
    attempt.setError(null);
    if (on) setWish("enable");
    else setWish(status?.enabled ? "disable" : null);
  };
  const finishSetup = (enabled: TwoFactorStatus) => {
    queryClient.setQueryData(queryKey, enabled);
    close();
    showToast("success", "L’application d’authentification est activée.");
  };

  const isSettingUp = wish === "enable" || setup !== null;
  return (
    <section className="flex flex-col gap-4">
      <SectionHeader
        titre="Vérification en deux étapes (2FA)"
        infos="Renforcez la protection de votre compte avec un jeton temporaire issu d'une application d'authentification TOTP."
        switchOption={{
          id: "two-factor-switch",
          checked: wish === "enable" || Boolean(status?.enabled),
          disabled: !status || attempt.busy,
          onChange: turn,
        }}
      />
      {isFetching && <LoadingBubble label="Chargement de la 2FA" />}
      {error && <ErrorPage mode="banner" title="État de la 2FA inaccessible" error={error} onRetry={refetch} />}
      {/* Its room is kept: the sessions below must not move away from a finger. */}
      {!status && !error && <div className="min-h-25" />}
      {status && (status.enabled || !isSettingUp) && <TwoFactorState status={status} />}
      {isSettingUp && (
        <TotpSetupPanel setup={setup} attempt={attempt} onSetup={setSetup} onEnabled={finishSetup} onCancel={close} />
      )}
      {wish === "disable" && <TwoFactorDisablingForm attempt={attempt} onCancel={close} />}
    </section>
  );
};

const TwoFactorState = ({ status: { enabled, method, enabledAt } }: { status: TwoFactorStatus }) =>
  enabled ? (
    <StateCard icon={ShieldCheck} isGood title="2FA activée">
      <p>{method === "email" ? "Code par email" : "Application d’authentification"}</p>
      {enabledAt && <p className="text-muted text-sm">Activée le {formatSessionDate(enabledAt)}</p>}
    </StateCard>
  ) : (
    <StateCard icon={Shield} title="2FA non configurée">
      <p className="text-muted">Activez la vérification en deux étapes pour renforcer la sécurité du compte.</p>
    </StateCard>
  );
