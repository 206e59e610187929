/*
 * Stacks a module's screens in a single grid cell and brings them to the front in turn, by timer
 * or by button. `current` is the index of the front picture, and the others take their place in
 * `places` by their distance from it. The pile stays transparent until all its pictures have
 * loaded, and a single failure replaces it with `NoScreens`.
 */
import { useEffect, useState } from "react";
import { Image } from "@/core/navigation/Image";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { allowsMotion } from "@/ui/page/status/statusScreenMotion";
import { ModuleLogo } from "../ModuleLogo";
import type { ModuleLandingScreen } from "./ModuleLandingConfig";
import { moduleScreenSrc } from "./moduleScreenSrc";

type ModuleScreenGalleryProps = {
  moduleKey: ModuleKey;
  screens: ModuleLandingScreen[];
  /** Part of the background: nothing to press, and nothing for screen readers. */
  decorative?: boolean;
};

/** Where a card lies, by its distance from the one in front. */
const places = [
  { translate: "0% 0%", rotate: "-2deg", scale: 1, opacity: 1, zIndex: 4 },
  { translate: "22% -12%", rotate: "5deg", scale: 0.85, opacity: 0.8, zIndex: 3 },
  { translate: "31% 5%", rotate: "8deg", scale: 0.72, opacity: 0.55, zIndex: 2 },
  { translate: "-20% 13%", rotate: "-7deg", scale: 0.78, opacity: 0.64, zIndex: 1 },
];

/** The module's pages as a pile of pictures that turns by itself. */
export const ModuleScreenGallery = ({ moduleKey, screens, decorative = false }: ModuleScreenGalleryProps) => {
  const [current, setCurrent] = useState(0);
  // Ids of the pictures that have loaded. A repeated id does no harm, as only its presence is
  // checked.
  const [loaded, setLoaded] = useState<string[]>([]);
  const [hasFailed, setHasFailed] = useState(false);
  const isReady = screens.every(({ id }) => loaded.includes(id));

  // A lone picture has nothing to turn to, and after a failure the pile is gone.
  const canTurn = screens.length > 1 && !hasFailed;
  // Each change of `current` clears the pending timer and starts another, so a picture chosen by
  // button also stays in front for the full 4.8 seconds.
  useEffect(() => {
    if (!canTurn || !allowsMotion()) return;
    // The remainder leads from the last screen back to the first: with four screens, (3 + 1) % 4 =
    // 0.
    const turn = setTimeout(() => setCurrent((current + 1) % screens.length), 4800);
    return () => clearTimeout(turn);
  }, [canTurn, current, screens.length]);

  // This return has to come after the hooks, which React needs to run in the same order on each
  // render.
  if (screens.length === 0 || hasFailed) return <NoScreens moduleKey={moduleKey} decorative={decorative} />;
  // Adding the length keeps the remainder from going negative. With four screens and `current` at
  // 1, picture 1 gets place 0, in front, and picture 0 gets (0 - 1 + 4) % 4 = 3, at the back.
  // `places` covers distances 0 to 3, hence four screens at most.
  return (
    <div
      aria-hidden={decorative}
      {...(!decorative && { role: "group", "aria-label": `Aperçus du module ${moduleKey}` })}
    >
      <div className="isolate grid px-[14%] py-[8%]">
        {screens.map(({ id, label }, index) => (
          <figure
            key={id}
            style={isReady ? places[(index - current + screens.length) % screens.length] : { opacity: 0 }}
            className="col-start-1 row-start-1 overflow-hidden rounded-card border border-line bg-surface shadow-float transition-all duration-1150 ease-[cubic-bezier(0.22,1,0.36,1)]"
          >
            <Image
              src={moduleScreenSrc(moduleKey, id)}
              alt={decorative ? "" : `Aperçu : ${label}`}
              width={1440}
              height={900}
              className="h-auto w-full"
              onLoad={() => setLoaded((ids) => [...ids, id])}
              onError={() => setHasFailed(true)}
            />
            <figcaption className="border-t border-line px-3 py-1.5 text-sm font-semibold">{label}</figcaption>
          </figure>
        ))}
      </div>
      {!decorative && isReady && (
        <nav aria-label="Choisir un aperçu" className="flex justify-center">
          {screens.map(({ id, label }, index) => (
            <button
              key={id}
              type="button"
              aria-label={`Voir ${label}`}
              aria-current={index === current}
              onClick={() => setCurrent(index)}
              className="group grid size-10 place-items-center pointer-coarse:size-11"
            >
              <span className="size-2 rounded-full bg-line group-hover:bg-muted group-aria-[current=true]:w-5 group-aria-[current=true]:bg-accent" />
            </button>
          ))}
        </nav>
      )}
    </div>
  );
};

/**
 * Announced as one image with a label, unless it is decorative and thus hidden from screen
 * readers.
 */
const NoScreens = ({ moduleKey, decorative }: Pick<ModuleScreenGalleryProps, "moduleKey" | "decorative">) => (
  <div
    aria-hidden={decorative}
    {...(!decorative && { role: "img", "aria-label": `Aperçu du module ${moduleKey} indisponible` })}
    className="flex flex-col items-center gap-3 px-4 py-12 text-center text-muted"
  >
    <ModuleLogo moduleKey={moduleKey} size={48} />
    <p>Aucun écran métier disponible pour cet aperçu.</p>
  </div>
);
