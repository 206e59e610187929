import { SmartInput } from "@/ui/inputs/SmartInput";
import type { SmartInputFilter } from "@/ui/inputs/search/smartFilters";
import { type CommunicationsScope, communicationsApi } from "../api/communicationsApi";
import { ContactResults } from "./ContactResults";
import { EspaceResults } from "./EspaceResults";
import { type MessagesFilters, unifiedMessagesFilterGroups } from "./messagesFilters";
import { useCommunicationsQuery } from "./useCommunicationsQuery";

export const maxSearchLength = 100;
const minContactSearchLength = 2;

type UnifiedMessagesSearchProps = {
  scope: CommunicationsScope;
  text: string;
  /** The text, debounced and trimmed. */
  search: string;
  filters: MessagesFilters;
  onTextChange: (text: string) => void;
  onFiltersChange: (filters: SmartInputFilter[]) => void;
};

/** The search box. In the personal scope it also finds contacts and workspaces. */
export const UnifiedMessagesSearch = ({
  scope,
  text,
  search,
  filters: { resultType, channel },
  onTextChange,
  onFiltersChange,
}: UnifiedMessagesSearchProps) => {
  const loadInvitations = scope === "personal" ? communicationsApi.invitations : null;
  const invitations = useCommunicationsQuery(scope, ["personalInvitations"], loadInvitations);
  const hasResults =
    scope === "personal" && text.trim() !== "" && channel !== "facebook" && resultType !== "conversations";
  return (
    <search aria-label="Recherche Messages" className="flex flex-col gap-4">
      <SmartInput
        value={text}
        placeholder="Rechercher une conversation, un contact ou un espace…"
        maxLength={maxSearchLength}
        filterGroups={unifiedMessagesFilterGroups}
        onSearchChange={onTextChange}
        onFiltersChange={onFiltersChange}
      />
      {hasResults && search.length < minContactSearchLength && (
        <p className="text-muted">Saisissez au moins deux caractères pour rechercher des contacts ou des espaces.</p>
      )}
      {hasResults && search.length >= minContactSearchLength && (
        <div className="grid items-start gap-4 md:grid-cols-2">
          {resultType !== "espaces" && <ContactResults search={search} invitations={invitations} />}
          {resultType !== "contacts" && <EspaceResults search={search} />}
        </div>
      )}
    </search>
  );
};
