/*
 * Draws one item of a section and leaves out each line that has nothing to print. The bar stands
 * only between a title and a period: "Poste | 2022", but "2022" alone.
 */
import { joinFilled } from "../../model/cvText";
import { RichText } from "./RichText";
import type { DrawnItem } from "./renderSections";

/**
 * `descriptionClass` replaces the class of the description only; the title, period and place keep
 * theirs from `prefix`.
 */
type ItemLinesProps = { item: DrawnItem; prefix: string; descriptionClass?: string };

/** An item as three stacked lines: "title | period", the place, the description. Classes start with `prefix`. */
export const ItemLines = ({ item, prefix, descriptionClass = `${prefix}-item-desc` }: ItemLinesProps) => {
  const place = joinFilled([item.lieu, item.ville], ", ");
  return (
    <>
      {(item.titre || item.period) && (
        <div className={`${prefix}-item-title cv-keep-with-next`}>
          {item.titre && <strong>{item.titre}</strong>}
          {item.period && (
            <span className={`${prefix}-item-period`}>{item.titre ? ` | ${item.period}` : item.period}</span>
          )}
        </div>
      )}
      {place && <div className={`${prefix}-item-lieu cv-keep-with-next`}>{place}</div>}
      {item.description && <RichText className={descriptionClass} html={item.description} />}
    </>
  );
};
