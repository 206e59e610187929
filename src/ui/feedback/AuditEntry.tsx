import type { ReactNode } from "react";
import { AvatarWithStatus } from "../presence/AvatarWithStatus";
import { StatusBadge } from "./StatusBadge";

/** What somebody did on purpose is no alarm, whatever the platform calls it. */
export const auditTones = { success: "good", warning: "info", danger: "neutral", neutral: "neutral" } as const;

export type AuditTone = keyof typeof auditTones;

type AuditEntryProps = {
  actor: { name: string; photo: string | null; utilisateurId: number | null };
  action: { label: string; tone: AuditTone; message: string };
  details?: string;
  time: ReactNode;
};

/** Who did what to a record, and when: one item of a list. */
export const AuditEntry = ({ actor, action, details, time }: AuditEntryProps) => (
  <li className="flex items-start gap-3">
    <AvatarWithStatus badge size={42} name={actor.name} photoProfil={actor.photo} utilisateurId={actor.utilisateurId} />
    <div className="wrap-anywhere min-w-0">
      <div className="flex flex-wrap items-center gap-x-2">
        <strong className="font-semibold">{actor.name}</strong>
        <StatusBadge tone={auditTones[action.tone]}>{action.label}</StatusBadge>
      </div>
      <p>{action.message}</p>
      {details && <p className="text-muted text-sm">{details}</p>}
      <p className="text-muted text-sm tabular-nums">{time}</p>
    </div>
  </li>
);
