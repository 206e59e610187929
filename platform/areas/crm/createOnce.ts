import type { RouteContext } from "@platform/core/area";
import { answerOnce } from "@platform/core/http/answerOnce";
import type { Own } from "@platform/core/own";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { requestKey } from "@/modules/crm/records/fields";

const creationSchema = v.object({ requestKey });

/** Runs `create` once for its request, whose id comes in the body. The answer is the new record's id. */
export const createOnce = (context: RouteContext & { own: Own }, create: () => { id: number }) =>
  answerOnce(context, parseInput(creationSchema, context.body).requestKey, () => ({ id: create().id }));
