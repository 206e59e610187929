import { Plus } from "lucide-react";
import { useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { isReadyForSale, type WifiVoucher } from "../records/voucher";
import type { TicketChoice } from "./TicketForm";

/** Imported lazily: most visits only look something up. */
const TicketModal = dynamic(async () => (await import("./TicketModal")).TicketModal);

/** The quick sale in a list of tickets or sales. Its dialog stands outside the list, which changes with each sale. */
export const useTicketCounter = (siteId: number) => {
  const maySell = useMay()("wifi.create");
  const [choice, setChoice] = useState<TicketChoice | null>(null);
  return {
    /** The ways to a first ticket, for an empty list. */
    firstActions: maySell && (
      <>
        <Button look="main" icon={Plus} onClick={() => setChoice({})}>
          Créer un ticket
        </Button>
        <WorkspaceLink href={`/espace/wifi/sites/${siteId}/voucher-batches`} className="btn-blanc">
          Lots de tickets
        </WorkspaceLink>
      </>
    ),
    sellButton: (voucher: WifiVoucher) =>
      maySell &&
      isReadyForSale(voucher) && (
        <Button look="quiet" onClick={() => setChoice(voucher)}>
          Vendre
        </Button>
      ),
    dialog: choice && <TicketModal siteId={siteId} initialChoice={choice} onClose={() => setChoice(null)} />,
  };
};
