import { type ReactNode, useCallback, useEffect, useRef } from "react";
import { Button } from "../buttons/Button";
import { Modal } from "../modal/Modal";
import { BarcodeCameraPanel } from "./BarcodeCameraPanel";
import { cameraErrorMessage } from "./cameraErrorMessage";
import type { BarcodeScanner } from "./useBarcodeScanner";

type BarcodeCameraDialogProps = {
  open: boolean;
  titre: string;
  onClose: () => void;
  scanner: BarcodeScanner;
  statusIdleLabel?: string;
  /** Under the camera's picture. */
  children?: ReactNode;
};

/** The camera runs exactly as long as this dialog is open. */
export const BarcodeCameraDialog = ({ open, titre, onClose, children, ...camera }: BarcodeCameraDialogProps) => (
  <Modal
    open={open}
    titre={titre}
    onClose={onClose}
    actions={
      <button type="button" className="btn-compl-5" onClick={onClose}>
        Fermer
      </button>
    }
  >
    <Camera {...camera} />
    {children}
  </Modal>
);

const Camera = ({ scanner, statusIdleLabel }: Pick<BarcodeCameraDialogProps, "scanner" | "statusIdleLabel">) => {
  const { startCamera, stopCamera, setTorch, setZoom, cameraStatus, cameraError } = scanner;
  const video = useRef<HTMLVideoElement>(null);
  const start = useCallback(() => {
    if (video.current) startCamera(video.current);
  }, [startCamera]);

  useEffect(() => {
    start();
    return stopCamera;
  }, [start, stopCamera]);

  return (
    <>
      <BarcodeCameraPanel
        {...scanner}
        videoRef={video}
        onTorchChange={setTorch}
        onZoomChange={setZoom}
        statusIdleLabel={statusIdleLabel}
      />
      {cameraError && (
        <div role="alert" className="flex flex-wrap items-center justify-center gap-2">
          <span className="inscriptions-message-erreurs">{cameraErrorMessage(cameraError)}</span>
          {cameraStatus === "error" && (
            <Button look="quiet" onClick={start}>
              Réessayer
            </Button>
          )}
        </div>
      )}
    </>
  );
};
