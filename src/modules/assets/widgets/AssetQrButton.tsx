import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { Modal } from "@/ui/modal/Modal";
import { AssetAuthenticatedImage } from "./AssetAuthenticatedImage";

type AssetQrButtonProps = {
  code: string;
  /** The asset’s `uid`. */
  assetId: string;
  compact?: boolean;
};

/** An asset’s QR code, which a press enlarges. */
export const AssetQrButton = ({ code, assetId, compact = false }: AssetQrButtonProps) => {
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  const name = `QR ${code}`;
  const qrCode = (size: number) => (
    <AssetAuthenticatedImage resource="qrCode" assetId={assetId} alt={name} width={size} height={size} />
  );
  return (
    <>
      <button
        type="button"
        aria-label={`Agrandir ${name}`}
        className="shrink-0 cursor-zoom-in overflow-hidden rounded-control border border-line"
        onClick={() => setOpen(true)}
      >
        {qrCode(compact ? 56 : 120)}
      </button>
      {isOpen && (
        <Modal open titre={name} onClose={close} actions={<Button onClick={close}>Fermer</Button>}>
          <div className="flex flex-col items-center gap-3">
            {qrCode(320)}
            <strong className="wrap-anywhere font-semibold">{code}</strong>
          </div>
        </Modal>
      )}
    </>
  );
};
