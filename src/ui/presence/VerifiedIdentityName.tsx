import { BadgeCheck } from "lucide-react";

export type VerifiedIdentityNameProps = {
  name: string;
  verified: boolean;
  identityType: "espace" | "utilisateur";
  className?: string;
  nameClassName?: string;
  /** Keeps the name on one line, cut where the room ends. */
  isCut?: boolean;
  showStatusText?: boolean;
};

/** A name with the badge of a verified identity. */
export const VerifiedIdentityName = ({
  name,
  verified,
  identityType,
  className = "",
  nameClassName = "",
  isCut = false,
  showStatusText = false,
}: VerifiedIdentityNameProps) => {
  const badgeLabel = identityType === "espace" ? "Espace vérifié" : "Utilisateur vérifié";
  const badge = verified && (
    <span
      role="img"
      aria-label={badgeLabel}
      title={badgeLabel}
      // After a name that wraps it stands in the padding: without a width of its own, it never falls onto the next line.
      className={`shrink-0 text-accent ${isCut ? "" : "-mr-5 ml-1 inline-block align-[-0.2em]"}`}
    >
      <BadgeCheck size={16} strokeWidth={1.75} aria-hidden />
    </span>
  );
  return (
    <span className={`inline-flex min-w-0 items-center gap-1 ${className}`}>
      {isCut ? (
        <>
          <span className={`truncate ${nameClassName}`}>{name}</span>
          {badge}
        </>
      ) : (
        <span className={`wrap-anywhere min-w-0 ${verified ? "pr-5" : ""} ${nameClassName}`}>
          {name}
          {badge}
        </span>
      )}
      {showStatusText && (
        <span className="shrink-0 text-muted text-sm">
          {verified ? "Vérifié par Brevantil" : "Identité non vérifiée"}
        </span>
      )}
    </span>
  );
};
