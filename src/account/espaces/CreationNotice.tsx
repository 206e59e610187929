/*
 * Shows how the making of a workspace goes, as a card that screen readers announce. The
 * operation's status picks the icon, the title and the sentence from one table, and a failure adds
 * a link to try again.
 */
import { CircleCheck, CircleX, LoaderCircle } from "lucide-react";
import { Link } from "@/core/navigation/Link";
import type { EspaceCreationOperation } from "./creationOperation";

/**
 * Keyed by the operation's status and read without a fallback: a new status needs its entry here,
 * or the card breaks as it renders.
 */
const notices = {
  running: {
    Icon: LoaderCircle,
    iconLook: "animate-spin text-info",
    title: "Création et initialisation en cours",
    describe: (nom: string) =>
      `« ${nom} » est en cours de préparation. L’espace apparaîtra automatiquement ici dès qu’il sera prêt.`,
  },
  completed: {
    Icon: CircleCheck,
    iconLook: "text-success",
    title: "Espace prêt",
    describe: (nom: string) => `« ${nom} » est prêt. Actualisation de la liste…`,
  },
  failed: {
    Icon: CircleX,
    iconLook: "text-danger",
    title: "Création interrompue",
    describe: (nom: string) => `« ${nom} » n’a pas pu être créé. Vous pouvez relancer la création.`,
  },
};

/**
 * `retryHref` is asked for whatever the status, but it shows for `failed` alone.
 */
type CreationNoticeProps = { operation: EspaceCreationOperation; retryHref: string };

/** Tells how far a new workspace is. */
export const CreationNotice = ({ operation: { nom, status }, retryHref }: CreationNoticeProps) => {
  const { Icon, iconLook, title, describe } = notices[status];
  return (
    <section role="status" className="card flex items-start gap-3 max-sm:flex-wrap">
      <Icon size={20} strokeWidth={1.75} aria-hidden className={`mt-px shrink-0 ${iconLook}`} />
      <div className="min-w-0 flex-1 wrap-anywhere">
        <strong className="font-semibold">{title}</strong>
        <p className="text-muted">{describe(nom)}</p>
      </div>
      {status === "failed" && (
        <Link href={retryHref} className="btn-blanc max-sm:w-full">
          Réessayer
        </Link>
      )}
    </section>
  );
};
