import { SmartInput } from "@/ui/inputs/SmartInput";
import type { SmartInputFilter } from "@/ui/inputs/search/smartFilters";
import type { CommunicationsScope } from "../api/communicationsApi";
import { ContactResults } from "./ContactResults";
import { EspaceResults } from "./EspaceResults";
import { type MessagesFilters, unifiedMessagesFilterGroups } from "./messagesFilters";

export const longestSearch = 100;
const shortestPeopleSearch = 2;

type UnifiedMessagesSearchProps = {
  scope: CommunicationsScope;
  /** What is typed, and what of it is searched for. */
  text: string;
  search: string;
  filters: MessagesFilters;
  onTextChange: (text: string) => void;
  onFiltersChange: (filters: SmartInputFilter[]) => void;
};

/** Searches the conversations and, outside the workspaces, people and workspaces to write to. */
export const UnifiedMessagesSearch = ({
  scope,
  text,
  search,
  filters: { resultType, channel },
  onTextChange,
  onFiltersChange,
}: UnifiedMessagesSearchProps) => {
  const hasResults =
    scope === "personal" && text.trim() !== "" && channel !== "facebook" && resultType !== "conversations";
  return (
    <search aria-label="Recherche Messages" className="flex flex-col gap-4">
      <SmartInput
        value={text}
        placeholder="Rechercher une conversation, un contact ou un espace…"
        maxLength={longestSearch}
        filterGroups={unifiedMessagesFilterGroups}
        onSearchChange={onTextChange}
        onFiltersChange={onFiltersChange}
      />
      {hasResults && search.length < shortestPeopleSearch && (
        <p className="text-muted">Saisissez au moins deux caractères pour rechercher des contacts ou des espaces.</p>
      )}
      {hasResults && search.length >= shortestPeopleSearch && (
        <div className="grid items-start gap-4 md:grid-cols-2">
          {resultType !== "espaces" && <ContactResults search={search} />}
          {resultType !== "contacts" && <EspaceResults search={search} />}
        </div>
      )}
    </search>
  );
};
