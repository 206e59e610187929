/*
 * Lets a person pick the medium that receives a transfer, from those that the chosen computer last
 * reported. findObstacle decides first whether there is anything to pick: it gives the reason to
 * show in place of the list, or null, and then each medium gets a card. The choice itself is kept
 * by the caller, which passes it in as chosenId and is told of clicks through onChoose. Under the
 * list, a button asks for a new report and a line tells when the present one was made.
 */
import { HardDrive, type LucideIcon, MonitorOff, MousePointerClick, RefreshCw, Smartphone, Usb } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { useReportTime } from "../ordinateurs/useReportTime";
import type { TransferComputer, TransferTarget } from "../records/transfers";
import { formatCapacity } from "./transferTexts";

type TargetChoiceProps = {
  /**
   * Undefined until a computer is chosen, or when the overview doesn't hold the chosen one. The
   * refresh button and the report line are then left out.
   */
  computer: TransferComputer | undefined;
  /**
   * While false, the list is withheld even if the computer still has targets, because their state
   * can't be known.
   */
  isLive: boolean;
  serviceVersion: string | null;
  /**
   * Compared with each target's id to mark one card; undefined marks none.
   */
  chosenId: string | undefined;
  isBusy: boolean;
  /**
   * The component gathers this callback and onRefresh into one rest object, "on", so any prop
   * added here without being destructured lands there as well.
   */
  onChoose: (targetId: string) => void;
  onRefresh: () => void;
};

/** The removable media of the chosen computer, or why none can be chosen. */
export const TargetChoice = ({ computer, isLive, serviceVersion, chosenId, isBusy, ...on }: TargetChoiceProps) => {
  const formatReportTime = useReportTime();
  // Null means that the computer exists, is connected and has reported at least one medium, though
  // not that a medium is ready.
  const obstacle = findObstacle(computer, isLive);
  return (
    <div className="grid gap-3">
      <h3 className="font-semibold">Choisir un support</h3>
      {obstacle ? (
        <EmptyState {...obstacle} />
      ) : (
        <fieldset
          aria-label="Choisir un support et son stockage"
          className="grid min-w-0 gap-3 sm:grid-cols-[repeat(auto-fill,minmax(240px,1fr))]"
        >
          {computer?.targets.map((target) => (
            <TargetCard
              key={target.id}
              target={target}
              isChosen={target.id === chosenId}
              isBusy={isBusy}
              onChoose={() => on.onChoose(target.id)}
            />
          ))}
        </fieldset>
      )}
      {computer && (
        <div className="flex flex-wrap items-center gap-x-3 gap-y-1">
          <Button
            look="quiet"
            icon={RefreshCw}
            disabled={isBusy || !isLive || !computer.connected}
            onClick={on.onRefresh}
          >
            Actualiser les supports
          </Button>
          <p className="text-muted text-sm">
            {describeReport(computer.observedAt && formatReportTime(computer.observedAt), isLive)}
            {serviceVersion ? ` · Service Windows ${serviceVersion}` : " · Version du service non communiquée"}
          </p>
        </div>
      )}
    </div>
  );
};

/**
 * The interruption is tested before the time: a report may well exist while events are cut off,
 * but calling it current would be wrong. A null time means that the computer has sent no report.
 */
const describeReport = (reportTime: string | null, isLive: boolean) => {
  if (!isLive) return "État des supports non vérifiable tant que le suivi est interrompu.";
  if (!reportTime) return "Aucun relevé actuel des supports reçu.";
  return `Relevé actuel des supports : ${reportTime}`;
};

type Obstacle = { icon: LucideIcon; titre: string; text: string };

/**
 * The order of the tests matters. The computer must be known before its fields are read, and each
 * later reason only makes sense once the earlier ones are ruled out: an empty list means "nothing
 * plugged in" only if the computer is connected and has reported.
 */
const findObstacle = (computer: TransferComputer | undefined, isLive: boolean): Obstacle | null => {
  if (!computer)
    return {
      icon: MousePointerClick,
      titre: "Choisissez un ordinateur",
      text: "Sélectionnez l’ordinateur auquel le support est connecté.",
    };
  if (!isLive)
    return {
      icon: MonitorOff,
      titre: "Suivi indisponible",
      text: "Les supports seront affichés lorsque le suivi en direct de cet espace sera rétabli.",
    };
  if (!computer.connected)
    return {
      icon: MonitorOff,
      titre: "Ordinateur déconnecté",
      text: "Démarrez le service Windows pour afficher les supports disponibles.",
    };
  if (!computer.observedAt)
    return {
      icon: Usb,
      titre: "Aucun relevé actuel",
      text: "Le service Windows doit transmettre un relevé avant de pouvoir sélectionner un support.",
    };
  // Media that are present but not ready don't count as an obstacle; they get a card that can't be
  // clicked.
  if (computer.targets.length === 0)
    return {
      icon: Usb,
      titre: "Aucun support détecté",
      text: "Branchez un support USB ou connectez un appareil Android en mode Transfert de fichiers (MTP).",
    };
  return null;
};

type TargetCardProps = { target: TransferTarget; isChosen: boolean; isBusy: boolean; onChoose: () => void };

const TargetCard = ({ target, isChosen, isBusy, onChoose }: TargetCardProps) => {
  // The bar shows the used share: with a capacity of 64 and 16 free, 1 - 16 / 64 gives 75%. It is
  // clamped to 0–100, so a free space reported above the capacity gives an empty bar and not a
  // negative width. A capacity of 0 or null draws no bar, which also avoids dividing by zero.
  const { name, storageName, transport, fileSystem, capacityBytes, freeBytes, state, error } = target;
  const isMtp = transport === "mtp";
  const Icon = isMtp ? Smartphone : HardDrive;
  return (
    <button
      type="button"
      aria-pressed={isChosen}
      disabled={state !== "ready" || isBusy}
      onClick={onChoose}
      className="card grid content-start gap-1 text-left hover:not-disabled:border-accent aria-pressed:border-accent aria-pressed:bg-accent-soft"
    >
      <span className="flex items-start justify-between gap-2">
        <span className="flex min-w-0 items-center gap-2 font-semibold">
          <Icon size={20} strokeWidth={1.75} className="shrink-0 text-muted" aria-hidden />
          <span className="wrap-anywhere">{name}</span>
        </span>
        <TargetStatus state={state} isChosen={isChosen} />
      </span>
      <span>{storageName}</span>
      <span className="text-muted text-sm">
        {isMtp ? "Appareil Android / MTP" : "Support USB / Windows"}
        {fileSystem && ` · ${fileSystem}`}
      </span>
      <span className="text-sm tabular-nums">
        {freeBytes === null ? (
          "Espace libre non communiqué"
        ) : (
          <>
            {formatCapacity(freeBytes)} libres <span className="text-muted">sur {formatCapacity(capacityBytes)}</span>
          </>
        )}
      </span>
      {freeBytes !== null && capacityBytes !== null && capacityBytes > 0 && (
        <span className="mt-1 h-1.5 overflow-hidden rounded-full bg-line">
          <span
            className="block h-full bg-mark"
            style={{ width: `${Math.min(100, Math.max(0, (1 - freeBytes / capacityBytes) * 100))}%` }}
          />
        </span>
      )}
      {error && <span className="text-sm text-warning">{error}</span>}
    </button>
  );
};

/**
 * The choice comes before the state, so a chosen card says so instead of "Disponible". Any state
 * other than "ready" gets a warning, and only "locked" is told apart, as something the person may
 * have to unlock.
 */
const TargetStatus = ({ state, isChosen }: { state: string; isChosen: boolean }) => {
  if (isChosen) return <StatusBadge tone="accent">Sélectionné</StatusBadge>;
  if (state === "ready") return <StatusBadge tone="good">Disponible</StatusBadge>;
  return <StatusBadge tone="warning">{state === "locked" ? "Accès requis" : "Indisponible"}</StatusBadge>;
};
