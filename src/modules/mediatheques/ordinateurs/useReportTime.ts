import { useMemo } from "react";
import { useTimeZone } from "@/core/workspace/espaceTime";

/** Words a moment of a report in the workspace’s hour, and to the second: reports follow each other closely. */
export const useReportTime = () => {
  const timeZone = useTimeZone();
  return useMemo(() => {
    const format = new Intl.DateTimeFormat("fr-FR", { dateStyle: "medium", timeStyle: "medium", timeZone });
    return (moment: string) => format.format(new Date(moment));
  }, [timeZone]);
};
