import { ChevronDown, Filter, Search } from "lucide-react";
import { Popover } from "radix-ui";
import { type KeyboardEvent, type ReactNode, useRef, useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { keepPressesInside } from "../buttons/keepPressesInside";
import { fieldActionLook, fieldBoxLook, fieldValueLook } from "./frame/fieldControl";
import { useWritingAids } from "./frame/useWritingAids";
import { SmartInputFilterChip, SmartInputGroupChip } from "./search/SmartInputChips";
import { SmartInputPanel } from "./search/SmartInputPanel";
import {
  type SmartInputFilter,
  type SmartInputFilterGroup,
  type SmartInputGroupBy,
  toggleFilter,
} from "./search/smartFilters";
import { useSmartFilters } from "./search/useSmartFilters";

/** Imported lazily: most search fields don’t scan. */
const SmartInputScanner = dynamic(async () => (await import("./search/SmartInputScanner")).SmartInputScanner);

type SmartInputProps = {
  placeholder?: string;
  name?: string;
  maxLength?: number;
  /** The search text, when the page keeps it. */
  value?: string | null;
  onSearchChange?: (text: string) => void;
  filterGroups?: readonly SmartInputFilterGroup[];
  /** Filters that are typed: they stand in the panel, under the groups. */
  filterFields?: ReactNode;
  /** Applied when first shown, and again each time their content changes. */
  initialFilters?: readonly SmartInputFilter[];
  onFiltersChange?: (filters: SmartInputFilter[]) => void;
  groupByGroups?: readonly SmartInputFilterGroup[];
  onGroupByChange?: (groupBy: SmartInputGroupBy | null) => void;
  /** The names of the searches that the page keeps. */
  savedFavorites?: readonly string[];
  onChooseFavorite?: (name: string) => void;
  onSaveFavorite?: (name: string) => void;
  scannerEnabled?: boolean;
  scannerLabel?: string;
  scannerCameraTitle?: string;
};

const panelToggleLabel = (filterCount: number, isOpen: boolean) => {
  if (filterCount === 0) return isOpen ? "Fermer les filtres" : "Ouvrir les filtres";
  const count = filterCount > 1 ? `${filterCount} filtres actifs` : "1 filtre actif";
  return `${count}, ${isOpen ? "fermer" : "ouvrir"} les filtres`;
};

/** The search box of the list pages: text, filters, grouping, saved searches and, where things carry codes, a scanner. */
export const SmartInput = ({
  placeholder,
  name,
  maxLength,
  value,
  onSearchChange,
  filterGroups = [],
  filterFields,
  initialFilters = [],
  onFiltersChange,
  groupByGroups = [],
  onGroupByChange,
  savedFavorites = [],
  onChooseFavorite,
  onSaveFavorite,
  scannerEnabled = false,
  scannerLabel = "Scanner",
  scannerCameraTitle = "Scanner un code",
}: SmartInputProps) => {
  const [ownText, setOwnText] = useState("");
  const text = (value === undefined ? ownText : value) ?? "";
  const [filters, changeFilters] = useSmartFilters(initialFilters, onFiltersChange);
  const [groupBy, setGroupBy] = useState<SmartInputGroupBy | null>(null);
  const [isOpen, setOpen] = useState(false);
  const searchField = useRef<HTMLInputElement>(null);
  const writingAids = useWritingAids({}, true);

  const search = (next: string) => {
    setOwnText(next);
    onSearchChange?.(next);
  };
  const changeGroupBy = (next: SmartInputGroupBy | null) => {
    setGroupBy(next);
    onGroupByChange?.(next);
  };
  const handleKey = (event: KeyboardEvent) => {
    if (event.key === "Escape") setOpen(false);
    if (event.key === "Backspace" && !event.repeat && text === "") changeFilters(filters.slice(0, -1));
  };
  const focusSearchField = () => searchField.current?.focus();
  const pressAnywhere = { onClick: focusSearchField };

  const hasPanel =
    Boolean(onSaveFavorite) || [filterGroups, groupByGroups, savedFavorites].some(({ length }) => length > 0);
  return (
    <Popover.Root open={isOpen} onOpenChange={setOpen}>
      <Popover.Anchor asChild>
        <div className={`${fieldBoxLook} cursor-text gap-1 border-field-line px-1`} {...pressAnywhere}>
          <Search size={18} strokeWidth={1.75} className="ml-2 shrink-0 text-muted" aria-hidden />
          {/* Chips wrap onto further lines, and the text keeps its minimum width. */}
          <div className="flex min-w-0 flex-1 flex-wrap items-center gap-x-1 self-stretch">
            <span className="contents max-[761px]:hidden">
              {filters.map((filter) => (
                <SmartInputFilterChip
                  key={`${filter.groupId} ${filter.option.id}`}
                  label={filter.option.label}
                  onRemove={() => changeFilters(filters.filter((other) => other !== filter))}
                />
              ))}
            </span>
            {groupBy && <SmartInputGroupChip label={groupBy.label} onRemove={() => changeGroupBy(null)} />}
            <input
              ref={searchField}
              type="search"
              aria-label="Rechercher"
              name={name}
              maxLength={maxLength}
              value={text}
              placeholder={groupBy ? undefined : placeholder}
              // A phone shows no chips, so the placeholder stays.
              className={`${fieldValueLook} min-h-9 basis-40 text-ellipsis px-1! ${filters.length > 0 ? "min-[761px]:placeholder:text-transparent" : ""}`}
              {...writingAids}
              onChange={(event) => search(event.target.value)}
              onKeyDown={handleKey}
            />
          </div>
          <span className="contents" {...keepPressesInside}>
            {scannerEnabled && (
              <SmartInputScanner
                label={scannerLabel}
                cameraTitle={scannerCameraTitle}
                field={searchField}
                onScan={(code) => {
                  search(code);
                  setOpen(false);
                }}
              />
            )}
            {hasPanel && (
              <Popover.Trigger aria-label={panelToggleLabel(filters.length, isOpen)} className={fieldActionLook}>
                <ChevronDown
                  size={20}
                  strokeWidth={1.75}
                  className={`transition-transform max-[761px]:hidden ${isOpen ? "rotate-180" : ""}`}
                  aria-hidden
                />
                <Filter size={20} strokeWidth={1.75} className="min-[761px]:hidden" aria-hidden />
                {filters.length > 0 && <span className="text-sm min-[761px]:hidden">{filters.length}</span>}
              </Popover.Trigger>
            )}
          </span>
        </div>
      </Popover.Anchor>
      <SmartInputPanel
        filterGroups={filterGroups}
        filterFields={filterFields}
        filters={filters}
        onToggleFilter={(group, option) => changeFilters(toggleFilter(filters, group, option))}
        onFilterByText={() => {
          setOpen(false);
          focusSearchField();
        }}
        groupByGroups={groupByGroups}
        groupBy={groupBy}
        onGroupBy={(next) => {
          changeGroupBy(next);
          setOpen(false);
        }}
        savedFavorites={savedFavorites}
        onChooseFavorite={onChooseFavorite}
        onSaveFavorite={onSaveFavorite}
      />
    </Popover.Root>
  );
};
