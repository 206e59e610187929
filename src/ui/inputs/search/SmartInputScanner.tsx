import { ScanBarcode } from "lucide-react";
import { useState } from "react";
import { BarcodeCameraDialog } from "@/ui/scanner/BarcodeCameraDialog";
import { playScanBeep, unlockScanAudio } from "@/ui/scanner/scanFeedback";
import type { ScanResult } from "@/ui/scanner/scanTypes";
import { useBarcodeScanner } from "@/ui/scanner/useBarcodeScanner";
import { fieldActionLook } from "../frame/fieldControl";

type SmartInputScannerProps = {
  label: string;
  cameraTitle: string;
  /** What the search field holds: a hand-held scanner types into it as well. */
  text: string;
  isFieldFocused: boolean;
  onScan: (code: string) => void;
};

const smartInputScannerOptions = {
  keyboard: { minLength: 2, maxIntervalMs: 90, resetAfterMs: 350 },
  camera: { duplicateDelayMs: 800 },
};

const longestTypedBurst = 5;

/**
 * Whether quick keys in the search field came from a hand-held scanner. People type the end of a word as quickly, and
 * Enter after it: beside other text, only a long code with figures that Enter ends counts.
 */
const isScanOfText = ({ code, isTerminated }: ScanResult, text: string) =>
  text.trim() === code || (isTerminated && code.length > longestTypedBurst && /\d/.test(code));

export const SmartInputScanner = ({ label, cameraTitle, text, isFieldFocused, onScan }: SmartInputScannerProps) => {
  const [isCameraOpen, setCameraOpen] = useState(false);
  const scanner = useBarcodeScanner({
    ...smartInputScannerOptions,
    enabled: isFieldFocused || isCameraOpen,
    beepOnScan: false,
    onScan: (code, result) => {
      if (!isCameraOpen && !isScanOfText(result, text)) return;
      playScanBeep();
      setCameraOpen(false);
      onScan(code);
    },
  });
  return (
    <>
      <button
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
