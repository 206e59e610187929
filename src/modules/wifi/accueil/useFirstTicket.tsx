import { Plus } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { TicketModal } from "./TicketModal";

/** The ways to a first ticket, for an empty list. The dialog stands outside the list, which its ticket fills. */
export const useFirstTicket = (siteId: number) => {
  const may = useMay();
  const [isOpen, setOpen] = useState(false);
  return {
    actions: may("wifi.create") && (
      <>
        <Button look="main" icon={Plus} onClick={() => setOpen(true)}>
          Créer un ticket
        </Button>
        <WorkspaceLink href={`/espace/wifi/sites/${siteId}/voucher-batches`} className="btn-blanc">
          Lots de tickets
        </WorkspaceLink>
      </>
    ),
    dialog: isOpen && <TicketModal siteId={siteId} onClose={() => setOpen(false)} />,
  };
};
