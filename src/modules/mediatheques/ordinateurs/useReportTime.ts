import { useMemo } from "react";
import { useTimeZone } from "@/core/workspace/espaceTime";

const useMomentFormat = (options: Intl.DateTimeFormatOptions) => {
  const timeZone = useTimeZone();
  return useMemo(() => {
    const format = new Intl.DateTimeFormat("fr-FR", { ...options, timeZone });
    return (moment: string) => format.format(new Date(moment));
  }, [options, timeZone]);
};

const toTheSecond = { dateStyle: "medium", timeStyle: "medium" } as const;
const shortDay = { day: "numeric", month: "short" } as const;

/** Words a moment of a report in the workspace’s hour, and to the second: reports follow each other closely. */
export const useReportTime = () => useMomentFormat(toTheSecond);

/** Its day alone, as in "14 déc.", for the axis of a chart. */
export const useReportDay = () => useMomentFormat(shortDay);
