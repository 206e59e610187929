import { ScanBarcode } from "lucide-react";
import { type RefObject, useRef, useState } from "react";
import { BarcodeCameraDialog } from "@/ui/scanner/BarcodeCameraDialog";
import { isScanForPage } from "@/ui/scanner/isScanForPage";
import { playScanBeep, unlockScanAudio } from "@/ui/scanner/scanFeedback";
import { useBarcodeScanner } from "@/ui/scanner/useBarcodeScanner";
import { fieldActionLook } from "../frame/fieldControl";

type SmartInputScannerProps = {
  label: string;
  cameraTitle: string;
  /** The search field: a hand-held scanner types into it as well. */
  field: RefObject<HTMLInputElement | null>;
  onScan: (code: string) => void;
};

const smartInputScannerOptions = {
  keyboard: { minLength: 2, maxIntervalMs: 90, resetAfterMs: 350 },
  camera: { duplicateDelayMs: 800 },
};

export const SmartInputScanner = ({ label, cameraTitle, field, onScan }: SmartInputScannerProps) => {
  const button = useRef<HTMLButtonElement>(null);
  const [isCameraOpen, setCameraOpen] = useState(false);
  const scanner = useBarcodeScanner({
    ...smartInputScannerOptions,
    beepOnScan: false,
    onScan: (code, result) => {
      const isTypedHere = document.activeElement === field.current;
      const isWholeText = isTypedHere && field.current?.value.trim() === code;
      if (!isCameraOpen && !isWholeText && !isScanForPage(result, button.current)) return false;
      if (!isTypedHere) result.restoreField?.();
      playScanBeep();
      setCameraOpen(false);
      onScan(code);
    },
  });
  return (
    <>
      <button
        ref={button}
        type="button"
        aria-label={label}
        title={label}
        aria-pressed={isCameraOpen}
        className={fieldActionLook}
        onClick={() => {
          unlockScanAudio();
          setCameraOpen(true);
        }}
      >
        <ScanBarcode size={20} strokeWidth={1.75} aria-hidden />
      </button>
      <BarcodeCameraDialog
        open={isCameraOpen}
        titre={cameraTitle}
        onClose={() => setCameraOpen(false)}
        scanner={scanner}
      />
    </>
  );
};
