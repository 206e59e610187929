/*
 * Defines the two filter groups that the search input offers for messages, and reads the chosen
 * filters back as one result type and one channel. The option ids in the groups must stay equal to
 * the literals the reader looks for: a chosen option that matches none of them reads as "all".
 */
import { isFilterOf, type SmartInputFilter, type SmartInputFilterGroup } from "@/ui/inputs/search/smartFilters";

const options = (labels: Record<string, string>) =>
  Object.entries(labels).map(([value, label]) => ({ id: value, label, value }));

export const unifiedMessagesFilterGroups: SmartInputFilterGroup[] = [
  {
    id: "result-type",
    label: "Type de résultat",
    multiple: false,
    options: options({ conversations: "Conversations", contacts: "Contacts", espaces: "Espaces" }),
  },
  {
    id: "channel",
    label: "Canal",
    multiple: false,
    options: options({ brevantil: "Brevantil", facebook: "Facebook Messenger" }),
  },
];

/**
 * The order decides: should the filters hold two types, the first one listed here wins, whatever
 * their order in the input.
 */
const resultTypes = ["conversations", "contacts", "espaces"] as const;
const channels = ["brevantil", "facebook"] as const;

export type MessagesFilters = {
  resultType: "all" | (typeof resultTypes)[number];
  channel: "all" | (typeof channels)[number];
};

/** A group without a chosen option means "all". */
export const readMessagesFilters = (filters: readonly SmartInputFilter[]): MessagesFilters => ({
  resultType: resultTypes.find((type) => filters.some(isFilterOf("result-type", type))) ?? "all",
  channel: channels.find((channel) => filters.some(isFilterOf("channel", channel))) ?? "all",
});
