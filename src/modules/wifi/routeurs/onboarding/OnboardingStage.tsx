/*
 * Turns one provisioning record into what the user sees and can do at its current stage.
 * OnboardingStage puts failures first, then a panel titled after the current phase, whose body
 * StageContent picks: closing links once connected, the review of a discovery, or a waiting view
 * with the router's command and a resume button. No state is kept here: the view follows from the
 * record in the props, and the two callbacks hand the actions back to the caller.
 */
import { CircleCheck } from "lucide-react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { Button } from "@/ui/buttons/Button";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { Input } from "@/ui/inputs/Input";
import { wifiAccessWords } from "../../records/network";
import type { WifiRouterProvisioning } from "../../records/provisioning";
import { FailureBanner } from "../../widgets/FailureBanner";
import { wifiErrorMessage } from "../../wifiErrorMessage";
import { Panel } from "../panels";
import { DiscoveryReview } from "./DiscoveryReview";
import { WifiOnboardingCommand } from "./WifiOnboardingCommand";

/**
 * The callbacks take no arguments because the caller knows which site and router they concern.
 * `isBusy` covers both actions, and `siteId` serves only for the links of the connected stage.
 */
type OnboardingStageProps = {
  siteId: number;
  provisioning: WifiRouterProvisioning;
  isBusy: boolean;
  onResume: () => void;
  onApprove: () => void;
};

/** What went wrong, and the panel of the current stage. */
export const OnboardingStage = (props: OnboardingStageProps) => {
  // The two errors are independent and can show together: `lastError` goes to the banner, which
  // gets a retry only when `canResume` holds, and `temporaryError` is a muted line. In the
  // routerAccess stage the whole panel waits for the script; without that test, a null script
  // would reach the copy button as an empty command.
  const { stage, progress, routerAccessScript, lastError, temporaryError, canResume } = props.provisioning;
  return (
    <div className="flex min-w-0 flex-col gap-4">
      <FailureBanner
        title="La dernière tentative de provisioning a échoué"
        error={lastError && wifiErrorMessage(lastError)}
        onRetry={canResume ? props.onResume : undefined}
      />
      {temporaryError && <p className="text-muted">{wifiErrorMessage(temporaryError)}</p>}
      {(stage !== "routerAccess" || routerAccessScript !== null) && (
        <Panel title={progress.currentPhase.title}>
          <p className="flex items-center gap-2">
            {stage === "connected" && (
              <CircleCheck size={24} strokeWidth={1.75} aria-hidden className="shrink-0 text-success" />
            )}
            {progress.currentPhase.message}
          </p>
          <StageContent {...props} />
        </Panel>
      )}
    </div>
  );
};

/**
 * Goes from the most specific view to the most general: the first two returns need an exact stage,
 * and whatever they don't take ends in the waiting view.
 */
const StageContent = ({ siteId, provisioning, isBusy, onResume, onApprove }: OnboardingStageProps) => {
  const { deviceId, mode, stage, progress, discovery, lastError, canResume } = provisioning;
  if (stage === "connected") {
    const site = `/espace/wifi/sites/${siteId}`;
    return (
      <>
        {mode === "preserveExisting" && (
          <p>
            Pour y vendre des tickets, prenez son Wi‑Fi en charge dans{" "}
            <WorkspaceLink href={`${site}/networks`} className="font-semibold text-accent underline">
              Réseaux
            </WorkspaceLink>
            , puis choisissez «&nbsp;{wifiAccessWords.voucher}&nbsp;» sous «&nbsp;Gérer&nbsp;».
          </p>
        )}
        <div className="flex gap-2 max-sm:flex-col">
          <WorkspaceLink href={`${site}/devices`} className="btn-blanc">
            Voir les équipements
          </WorkspaceLink>
          {deviceId !== null && (
            <WorkspaceLink href={`${site}/devices/${deviceId}`} className="btn-principal">
              Ouvrir le routeur
            </WorkspaceLink>
          )}
        </div>
      </>
    );
  }
  // All three conditions count. With mode configureNew, or with no discovery in the record, the
  // discoveryReview stage falls through to the waiting view below.
  if (stage === "discoveryReview" && mode === "preserveExisting" && discovery)
    return <DiscoveryReview discovery={discovery} isBusy={isBusy} onApprove={onApprove} />;
  // The bubble depends on `lastError` alone, so a temporary error leaves it turning while a
  // recorded failure stops it. The resume button is withheld in routerAccess and verification even
  // if `canResume` is true; the banner's retry has no such stage test.
  return (
    <>
      {stage === "routerAccess" && <RouterAccess {...provisioning} />}
      {lastError === null && <LoadingBubble label={progress.currentPhase.title} />}
      {canResume && stage !== "routerAccess" && stage !== "verification" && (
        <Button busy={isBusy} className="sm:self-start" onClick={onResume}>
          {isBusy ? "Reprise…" : "Reprendre l’approvisionnement"}
        </Button>
      )}
    </>
  );
};

/**
 * The fallback to an empty command only satisfies the type, as the panel isn't rendered in this
 * stage while the script is null. The script is concealed because it carries credentials; the
 * diagnostic command for a new router is shown as text.
 */
const RouterAccess = ({ mode, routerUsername, routerAccessScript }: WifiRouterProvisioning) => (
  <>
    {mode === "preserveExisting" && <Input mode="label" label="Utilisateur" value={routerUsername} readOnly />}
    <WifiOnboardingCommand title="Commande RouterOS" command={routerAccessScript ?? ""} concealed />
    <p className="text-muted">
      Après exécution, le tunnel WireGuard se connecte au serveur. Brevantil observe directement son état et cette page
      passe automatiquement à l’étape suivante dès que l’API RouterOS est joignable.
    </p>
    {mode === "configureNew" && (
      <>
        <p className="text-muted">
          Branchez une seule arrivée Internet sur un port Ethernet et gardez-la branchée pendant toute la préparation.
          La commande identifie la connexion qui reçoit une adresse DHCP et une passerelle ; aucun numéro de port n’est
          imposé. Si aucune adresse n’est attribuée, vérifiez le câble et le DHCP de la box ou du routeur amont, puis
          relancez la même commande. Une arrivée nécessitant PPPoE ou une adresse statique doit d’abord passer par un
          routeur fournissant le DHCP.
        </p>
        <WifiOnboardingCommand
          title="Diagnostic local RouterOS"
          command={'/ip dhcp-client print detail; /log print where message~"Brevantil|dhcp|wireguard"'}
        />
      </>
    )}
  </>
);
