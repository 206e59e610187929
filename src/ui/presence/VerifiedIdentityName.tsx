import { BadgeCheck } from "lucide-react";

type VerifiedIdentityNameProps = {
  name: string;
  verified: boolean;
  identityType: "espace" | "utilisateur";
  className?: string;
  nameClassName?: string;
  showStatusText?: boolean;
};

/** A name with the badge of a verified identity. */
export const VerifiedIdentityName = ({
  name,
  verified,
  identityType,
  className = "",
  nameClassName = "",
  showStatusText = false,
}: VerifiedIdentityNameProps) => {
  const badgeLabel = identityType === "espace" ? "Espace vérifié" : "Utilisateur vérifié";
  return (
    <span className={`inline-flex min-w-0 items-center gap-1 ${className}`}>
      <span className={`wrap-anywhere min-w-0 ${nameClassName}`}>{name}</span>
      {verified && (
        <span role="img" aria-label={badgeLabel} title={badgeLabel} className="shrink-0 text-accent">
          <BadgeCheck size={16} strokeWidth={1.75} aria-hidden />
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
