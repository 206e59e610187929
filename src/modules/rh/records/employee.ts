import * as v from "valibot";
import {
  emailFormat,
  fullDate,
  optionalDate,
  optionalText,
  recordId,
  requiredText,
  trimmedText,
} from "@/core/records/inputs";
import { endBeforeStart, endsAfterStart } from "./fields";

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

export const rhEmployeeInput = v.pipe(
  v.object({
    fullName: requiredText(200),
    email: v.pipe(optionalText(254), v.nullable(v.pipe(v.string(), emailFormat))),
    phone: trimmedText(40),
    jobTitle: requiredText(200),
    department: requiredText(200),
    startedOn: fullDate,
    endedOn: optionalDate,
    utilisateurId: v.nullable(recordId()),
  }),
  v.forward(
    v.check(({ startedOn, endedOn }) => endsAfterStart(startedOn, endedOn), endBeforeStart),
    ["endedOn"],
  ),
);
export type RhEmployeeInput = v.InferOutput<typeof rhEmployeeInput>;
