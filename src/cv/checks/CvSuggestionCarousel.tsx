import { ChevronLeft, ChevronRight } from "lucide-react";
import { type ReactNode, useState } from "react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";

type CvSuggestionCarouselProps<Item> = {
  ariaLabel: string;
  items: Item[];
  getItemKey: (item: Item) => string;
  renderItem: (item: Item) => ReactNode;
  title: (count: number) => ReactNode;
  /** Called at each move. The first item shows until then, and again when the shown one leaves the list. */
  onActiveItemChange?: (item: Item) => void;
};

/** One item at a time, in a loop. */
export const CvSuggestionCarousel = <Item,>({
  ariaLabel,
  items,
  getItemKey,
  renderItem,
  title,
  onActiveItemChange,
}: CvSuggestionCarouselProps<Item>) => {
  const [activeKey, setActiveKey] = useState<string | null>(null);
  const position = Math.max(
    0,
    items.findIndex((item) => getItemKey(item) === activeKey),
  );
  const move = (step: number) => {
    const item = items.at((position + step) % items.length);
    if (item === undefined) return;
    setActiveKey(getItemKey(item));
    onActiveItemChange?.(item);
  };

  return (
    <section aria-label={ariaLabel} className="flex flex-col gap-2">
      <div className="flex items-center justify-between gap-3">
        <h2 className="flex items-center gap-2 font-semibold">{title(items.length)}</h2>
        {items.length > 1 && (
          <span className="text-muted text-sm tabular-nums">
            {position + 1} / {items.length}
          </span>
        )}
      </div>
      {items.length === 0 ? (
        <p>Aucun point à compléter.</p>
      ) : (
        <div className="-mx-3 flex items-center">
          <BoutonIcon
            icon={ChevronLeft}
            aria-label="Conseil précédent"
            disabled={items.length < 2}
            onClick={() => move(-1)}
          />
          {/* All in one cell, as high as the highest: the buttons stay under the finger from one item to the next. */}
          <div className="grid min-w-0 flex-1" aria-live="polite">
            {items.map((item, index) => (
              <div key={getItemKey(item)} className={`grid [grid-area:1/1] ${index === position ? "" : "invisible"}`}>
                {renderItem(item)}
              </div>
            ))}
          </div>
          <BoutonIcon
            icon={ChevronRight}
            aria-label="Conseil suivant"
            disabled={items.length < 2}
            onClick={() => move(1)}
          />
        </div>
      )}
    </section>
  );
};
