import { parseId } from "@/core/records/parseId";
import { useListState } from "@/ui/data/useListState";
import type { CrmPartner } from "../records/contact";
import { crmRecordPageSize } from "../records/recordQuery";

export type BoardFilters = ReturnType<typeof useBoardFilters>;

/** A board’s search, filters and page: in the address, as in `?overdue=true`, or on a contact’s page in the board. */
export const useBoardFilters = (priority: "overdue" | "unattended", partner: CrmPartner | undefined) => {
  const list = useListState<"stage" | "status" | "assignee" | "pipeline" | typeof priority>({ inUrl: !partner });
  return {
    ...list,
    priority,
    /** The pipeline is no filter: it holds all that the board shows. */
    isSearch: Boolean(
      list.search || list.filter("stage") || list.filter("status") || list.filter("assignee") || list.filter(priority),
    ),
    priorityFlag: list.filter(priority) === "true" ? ("true" as const) : ("false" as const),
    /** What both lists send. */
    query: {
      search: list.debouncedSearch,
      partnerId: partner?.id,
      assigneA: parseId(list.filter("assignee")) ?? undefined,
      limit: crmRecordPageSize,
      offset: (list.page - 1) * crmRecordPageSize,
    },
  };
};
