/*
 * Draws one feature as a card that rises into place when first seen, with its details listed on
 * request.
 */
import type { ModuleFeature } from "./ModuleLandingConfig";
import { useFirstSight } from "./useFirstSight";

type ModuleLandingFeatureCardProps = {
  feature: ModuleFeature;
  /** Its index among all cards, which staggers their entrance. */
  index: number;
  id?: string;
  /**
   * Off by default, so a caller that leaves it out, as `LandingFeatures` does, gets the title and
   * description alone.
   */
  showDetails?: boolean;
};

/**
 * Written out in full because Tailwind finds class names by scanning the source; a name put
 * together at run time would get no style.
 */
const turns = ["delay-0", "delay-90", "delay-180"];

export const ModuleLandingFeatureCard = ({
  feature: { title, description, details },
  index,
  id,
  showDetails = false,
}: ModuleLandingFeatureCardProps) => {
  // A fifth of the card has to be in view. Index 4 then takes `turns[4 % 3]`, a delay of 90 ms.
  const { ref, isSeen } = useFirstSight<HTMLElement>(0.2);
  return (
    <article
      ref={ref}
      id={id}
      className={`card transition ${turns[index % turns.length]} duration-550 hover:delay-0 ease-[cubic-bezier(0.22,1,0.36,1)] motion-safe:hover:-translate-y-1.5 motion-safe:hover:scale-[1.015] ${isSeen ? "" : "not-print:motion-safe:translate-y-5.5 not-print:motion-safe:opacity-0"}`}
    >
      <h4 className="font-semibold">{title}</h4>
      <p className="mt-1 text-muted">{description}</p>
      {showDetails && (
        <ul className="mt-3 flex list-disc flex-col gap-1 pl-5 marker:text-accent">
          {details.map((detail) => (
            <li key={detail}>{detail}</li>
          ))}
        </ul>
      )}
    </article>
  );
};
