import { cvCreditsPath } from "@/core/navigation/appPaths";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { isOutOfCredit } from "@/core/records/apiErrors";
import { askManager } from "@/core/values/askManager";
import { useMay } from "@/core/workspace/useMay";
import { InlineAlert } from "@/ui/feedback/InlineAlert";

type CreditAlertProps = {
  /** The action, as `useAction` gives it. */
  action: { error: string | null; cause: unknown };
  wallet: "documents" | "ia";
};

/** Why an action failed and, if the workspace has no credits left, the way to them. */
export const CreditAlert = ({ action: { error, cause }, wallet }: CreditAlertProps) => {
  const mayReadCredits = useMay()("espace.credits.read");
  const href = wallet === "ia" ? mayReadCredits && "/espace/facturation-credits?tab=ia" : cvCreditsPath;
  return (
    <>
      <InlineAlert error={error} />
      {error &&
        isOutOfCredit(cause) &&
        (href ? (
          <WorkspaceLink href={href} className="btn-blanc justify-self-start">
            Voir les crédits
          </WorkspaceLink>
        ) : (
          <p>{askManager}</p>
        ))}
    </>
  );
};
