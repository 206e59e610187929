import { CircleAlert } from "lucide-react";
import { useToday } from "@/core/workspace/espaceTime";
import { formatDate } from "./format";

/** The day by which something is to be done or paid: red once it has passed, unless that is done. */
export const DueDay = ({ day, isDone = false }: { day: string; isDone?: boolean }) => {
  const isLate = day < useToday() && !isDone;
  return (
    <time dateTime={day} className={isLate ? "whitespace-nowrap font-semibold text-danger" : "whitespace-nowrap"}>
      {isLate && <CircleAlert size={14} role="img" aria-label="En retard :" className="mr-1 inline align-[-2px]" />}
      {formatDate(day)}
    </time>
  );
};
