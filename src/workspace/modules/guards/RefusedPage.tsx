import { LockKeyhole } from "lucide-react";
import type { ReactNode } from "react";
import { EmptyPage } from "@/ui/page/status/EmptyPage";

/** Stands in place of a page that the member's role doesn't open. */
export const RefusedPage = ({ action }: { action?: ReactNode }) => (
  <EmptyPage
    isAllowed={false}
    icon={LockKeyhole}
    titre="Accès refusé"
    text="Votre rôle ne permet pas d’ouvrir cette page."
    action={action}
  />
);
