import type { CSSProperties } from "react";
import "./showcase.css";

type RollingDigitProps = { digit: number; durationMs: number; delayMs?: number };

const reel = [..."01234567890123456789"].join("\n");

/** A reel that makes a full turn and stops on its digit. Give it a new `key` to roll it again. */
export const RollingDigit = ({ digit, durationMs, delayMs = 0 }: RollingDigitProps) => {
  const style: CSSProperties & { "--steps": number } = {
    "--steps": 10 + digit,
    animationDuration: `${durationMs}ms`,
    animationDelay: `${delayMs}ms`,
  };
  return (
    <span className="block h-lh select-none overflow-clip">
      <span className="rolling-digit block whitespace-pre" style={style}>
        {reel}
      </span>
    </span>
  );
};
