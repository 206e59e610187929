import { BadgeCheck } from "lucide-react";

type VerifiedIdentityNameProps = {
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
    // The word joiner keeps it on the line of the name's last word.
    <span
      role="img"
      aria-label={badgeLabel}
      title={badgeLabel}
      className="shrink-0 text-accent before:content-['\2060']"
    >
      <BadgeCheck size={16} strokeWidth={1.75} aria-hidden className="inline align-[-0.2em]" />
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
        <span className={`wrap-anywhere min-w-0 ${nameClassName}`}>
          {name}
          {badge && <>&nbsp;{badge}</>}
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
