import * as v from "valibot";
import { calendarDate, emailFormat, recordId, requiredText, trimmedText } from "@/core/records/inputs";

export type RhEmployee = {
  id: number;
  fullName: string;
  email: string | null;
  phone: string;
  jobTitle: string;
  department: string;
  startedOn: string;
  /** Null while employed. */
  endedOn: string | null;
  /** The member's account, with which the person asks for leave. */
  utilisateurId: number | null;
  /** The application that the person was hired from. */
  applicationId: number | null;
};

/** A period whose end, if any, isn't before its start. `forward` puts the error under the end's field. */
export const endsAfterStart = (startsOn: string, endsOn: string | null) => !endsOn || endsOn >= startsOn;
export const endBeforeStart = "La date de fin doit suivre la date de début.";

export const rhEmployeeInput = v.pipe(
  v.object({
    fullName: requiredText(200),
    email: v.nullable(v.pipe(trimmedText(254), emailFormat)),
    phone: trimmedText(40),
    jobTitle: requiredText(200),
    department: requiredText(200),
    startedOn: calendarDate,
    endedOn: v.nullable(calendarDate),
    utilisateurId: v.nullable(recordId()),
  }),
  v.forward(
    v.check(({ startedOn, endedOn }) => endsAfterStart(startedOn, endedOn), endBeforeStart),
    ["endedOn"],
  ),
);
export type RhEmployeeInput = v.InferOutput<typeof rhEmployeeInput>;
