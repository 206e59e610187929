import type { PropsWithChildren, ReactNode } from "react";
import { loadFailure } from "@/ui/data/QueryView";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";

type AccountingWorkspaceProps = PropsWithChildren<{
  title: string;
  description: string;
  actions?: ReactNode;
  filters?: ReactNode;
  loading?: boolean;
  /** A sentence, or whatever was thrown. */
  error?: unknown;
  backHref?: string;
}>;

/** The frame of an accounting page. Its content stays visible while it loads and under an error. */
export const AccountingWorkspace = ({
  title,
  description,
  actions,
  filters,
  loading = false,
  error,
  backHref,
  children,
}: AccountingWorkspaceProps) => (
  <PageHeader titre={title} infos={description} action={actions} backHref={backHref}>
    <div className="flex flex-col gap-4">
      {filters && <div className="flex flex-wrap items-end gap-3">{filters}</div>}
      <InlineAlert error={error} fallback={loadFailure} />
      {loading && <LoadingBubble label="Chargement de la comptabilité" />}
      {children}
    </div>
  </PageHeader>
);
