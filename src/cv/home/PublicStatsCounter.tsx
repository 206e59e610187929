/*
 * Shows how many documents were created, or a loading or error sentence while the total is
 * undefined. A known total wins over the error flag. The total is also the key of the rolling
 * figure, so a new value remounts it.
 */
import { formatNumber } from "@/ui/format";
import { Eyebrow } from "../catalogue/guideParts";
import { RollingDigit } from "../catalogue/RollingDigit";

export const PublicStatsCounter = ({ total, error }: { total: number | undefined; error: boolean }) => (
  <div aria-live="polite" className="flex flex-col gap-1 self-start border-accent/20 border-t pt-6">
    <Eyebrow>Des parcours qui prennent forme</Eyebrow>
    <div className="flex min-h-11 items-center">
      {total === undefined ? (
        <p>{error ? "Ce chiffre est momentanément indisponible." : "Chargement des créations TASMIO…"}</p>
      ) : (
        <RollingTotal key={total} total={total} />
      )}
    </div>
    <p className="text-muted text-sm">Votre prochain CV, votre lettre ou votre demande peut commencer ici.</p>
  </div>
);

const RollingTotal = ({ total }: { total: number }) => {
  const figure = formatNumber(total);
  const label =
    total === 1
      ? "1 création de CV, lettre ou demande avec TASMIO"
      : `${figure} créations de CV, lettres et demandes avec TASMIO`;
  // The label gives the whole sentence at once, and the separate digits are hidden from screen
  // readers. Separators stay still but count in the delay: for "1 234" the digits start after 0,
  // 160, 240 and 320 ms.
  return (
    <div role="status" aria-label={label}>
      <p aria-hidden className="flex items-center gap-3">
        <span className="flex whitespace-pre font-semibold text-4xl tabular-nums">
          {[...figure].map((character, position) =>
            /\d/.test(character) ? (
              <RollingDigit key={position} digit={Number(character)} durationMs={1100} delayMs={80 * position} />
            ) : (
              character
            ),
          )}
        </span>
        CV, lettres et demandes créés avec TASMIO
      </p>
    </div>
  );
};
