import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { parseId } from "@/core/records/parseId";
import { useListState } from "@/ui/data/useListState";
import type { CrmPartner } from "../records/contact";
import { crmRecordPageSize } from "../records/recordQuery";

export type BoardFilters = ReturnType<typeof useBoardFilters>;

/** A board’s search, chips and page. The address can ask for the priority chip: `?overdue=true`. */
export const useBoardFilters = (priority: "overdue" | "unattended", partner: CrmPartner | undefined) => {
  const startsWithPriority = useWorkspaceSearchParams().get(priority) === "true";
  const list = useListState<"stage" | "status" | "assignee" | "priority">({
    initialFilters: { priority: startsWithPriority ? priority : "" },
  });
  return {
    ...list,
    startsWithPriority,
    priorityFlag: list.filter("priority") ? ("true" as const) : ("false" as const),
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
