import { type RefObject, useEffect, useState } from "react";
import { readingPlace } from "./readingPlace";

type ModuleFeatureGroupNavProps = {
  ariaLabel: string;
  groups: { id: string; title: string }[];
  /** The element that holds the groups. */
  region: RefObject<HTMLElement | null>;
};

/** Links to the page’s groups, highlighting the one being read. */
export const ModuleFeatureGroupNav = ({ ariaLabel, groups, region }: ModuleFeatureGroupNavProps) => {
  const [current, setCurrent] = useState(0);
  useEffect(() => {
    const update = () => {
      const boxes = Array.from(region.current?.children ?? [], (group) => group.getBoundingClientRect());
      setCurrent(readingPlace(boxes, window.innerHeight));
    };
    update();
    // The page scrolls with the window, or in a pane of its own.
    const listening = { capture: true, passive: true };
    document.addEventListener("scroll", update, listening);
    window.addEventListener("resize", update);
    return () => {
      document.removeEventListener("scroll", update, listening);
      window.removeEventListener("resize", update);
    };
  }, [region]);

  return (
    <nav aria-label={ariaLabel} className="mt-3 flex flex-col">
      {groups.map(({ id, title }, index) => (
        <a
          key={id}
          href={`#${id}`}
          aria-current={index === current ? "location" : undefined}
          className="rounded-control px-3 py-2 text-muted hover:text-ink aria-[current=location]:bg-accent-soft aria-[current=location]:font-semibold aria-[current=location]:text-ink"
          onClick={(event) => {
            // The URL isn’t changed: it also says which panes are open.
            event.preventDefault();
            region.current?.children[index]?.scrollIntoView();
          }}
        >
          {title}
        </a>
      ))}
    </nav>
  );
};
