/*
 * Shows each distinct error text once, in order of first appearance, with an optional retry
 * button. Removing duplicates also keeps the texts usable as React keys.
 */
import { useTransition } from "react";
import { Button } from "@/ui/buttons/Button";

type AlertLinesProps = { texts: readonly string[]; onRetry?: () => Promise<unknown>; className?: string };

/** Error lines without duplicates, for a chat or a column too small for the banner of `QueryView`. */
export const AlertLines = ({ texts, onRetry, className = "" }: AlertLinesProps) => {
  // The transition stays pending until the promise of `onRetry` settles, which keeps the button
  // busy for that time.
  const [isRetrying, retry] = useTransition();
  // Without a text there is no retry button either, even if `onRetry` is given.
  if (texts.length === 0) return null;
  return (
    <div className={`flex flex-wrap items-center gap-x-3 ${className}`}>
      <div className="flex-1 basis-48 text-danger text-sm">
        {[...new Set(texts)].map((text) => (
          <p key={text} role="alert">
            {text}
          </p>
        ))}
      </div>
      {onRetry && (
        <Button
          look="quiet"
          className="ml-auto"
          busy={isRetrying}
          onClick={() => retry(async () => void (await onRetry()))}
        >
          Réessayer
        </Button>
      )}
    </div>
  );
};
