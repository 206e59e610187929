import { SlidersHorizontal } from "lucide-react";
import { Popover } from "radix-ui";
import type { ReactNode } from "react";
import { popupLayer } from "@/ui/modal/popupLayer";
import { SmartInputFavorites, type SmartInputFavoritesProps } from "./SmartInputFavorites";
import { SmartInputPanelRow } from "./SmartInputPanelRow";
import {
  isFilterOf,
  type SmartInputFilter,
  type SmartInputFilterGroup,
  type SmartInputGroupBy,
  type SmartInputOption,
} from "./smartFilters";

type SmartInputPanelProps = SmartInputFavoritesProps & {
  filterGroups: readonly SmartInputFilterGroup[];
  filterFields: ReactNode;
  filters: readonly SmartInputFilter[];
  onToggleFilter: (group: SmartInputFilterGroup, option: SmartInputOption) => void;
  /** Any other filter is a text in the search field. */
  onFilterByText: () => void;
  groupByGroups: readonly SmartInputFilterGroup[];
  groupBy: SmartInputGroupBy | null;
  onGroupBy: (groupBy: SmartInputGroupBy) => void;
};

const widthLook =
  "w-[max(640px,var(--radix-popover-trigger-width))] max-w-[calc(100vw-24px)] max-[761px]:w-(--radix-popover-trigger-width) max-[761px]:max-w-[calc(100vw-16px)]";
const heightLook =
  "max-h-(--radix-popover-content-available-height) overflow-y-auto max-[761px]:max-h-[min(70vh,560px,var(--radix-popover-content-available-height))]";

export const SmartInputPanel = ({
  filterGroups,
  filterFields,
  filters,
  onToggleFilter,
  onFilterByText,
  groupByGroups,
  groupBy,
  onGroupBy,
  ...favorites
}: SmartInputPanelProps) => (
  <Popover.Portal>
    <Popover.Content
      aria-label="Filtres de la recherche"
      data-search-filters
      align="start"
      sideOffset={6}
      collisionPadding={12}
      className={`${popupLayer} ${widthLook} ${heightLook} flex gap-4 rounded-card border border-line bg-raised p-4 text-ink shadow-float outline-none max-[761px]:flex-col`}
    >
      {filterGroups.length > 0 && (
        <Section title="Filtres" className="flex-3">
          <div className="grid grid-cols-[repeat(auto-fit,minmax(min(9.5rem,100%),1fr))] gap-3">
            {filterGroups.map((group) => (
              <FilterGroup key={group.id} {...group}>
                {group.options.map((option) => (
                  <SmartInputPanelRow
                    key={option.id}
                    label={option.label}
                    isChosen={filters.some(isFilterOf(group.id, option.id))}
                    onPress={() => onToggleFilter(group, option)}
                  />
                ))}
              </FilterGroup>
            ))}
          </div>
          {filterFields}
          <SmartInputPanelRow
            icon={SlidersHorizontal}
            label={
              <>
                Filtre personnalisé… <span className="text-muted text-sm">un mot à chercher</span>
              </>
            }
            onPress={onFilterByText}
          />
        </Section>
      )}
      {groupByGroups.length > 0 && (
        <Section title="Regrouper par" className="flex-1">
          {groupByGroups.flatMap(({ id: groupId, options }) =>
            options.map(({ id: optionId, label }) => (
              <SmartInputPanelRow
                key={`${groupId} ${optionId}`}
                label={label}
                isChosen={groupBy?.groupId === groupId && groupBy.optionId === optionId}
                onPress={() => onGroupBy({ groupId, optionId, label })}
              />
            )),
          )}
        </Section>
      )}
      {(favorites.savedFavorites.length > 0 || favorites.onSaveFavorite) && (
        <Section title="Favoris" className="flex-1">
          <SmartInputFavorites {...favorites} />
        </Section>
      )}
    </Popover.Content>
  </Popover.Portal>
);

const Section = ({ title, className, children }: { title: string; className: string; children: ReactNode }) => (
  <section className={`flex min-w-0 flex-col gap-1 ${className}`}>
    <h3 className="px-2 font-semibold">{title}</h3>
    {children}
  </section>
);

const FilterGroup = ({
  type,
  label,
  children,
}: Pick<SmartInputFilterGroup, "type" | "label"> & { children: ReactNode }) => (
  <fieldset aria-label={label} className="min-w-0">
    {type === "select" && <legend className="px-2 text-muted text-sm">{label}</legend>}
    {/* Cut in the middle of a row, so that one sees that more follow. */}
    <div className={type === "select" ? "max-h-40.5 overflow-y-auto pointer-coarse:max-h-38.5" : ""}>{children}</div>
  </fieldset>
);
