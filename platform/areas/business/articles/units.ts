/*
 * Lists the units that articles are counted in and adds new ones, within the caller’s own rows.
 * Both routes answer through toUnit, which leaves out any other stored field.
 */
import type { Area } from "@platform/core/area";
import type { Own } from "@platform/core/own";
import { invalidField } from "@platform/core/refusal";
import {
  type ArticleUnit,
  type ArticleUnitPayload,
  articleUnitPayloadSchema,
} from "@/business/references/records/article";
import { parseInput } from "@/core/records/inputs";
import { type StoredUnit, units } from "./articleRecords";
import { referenceScope, references } from "./referenceScope";

export const unitRoutes: Area = ({ get, post }) => {
  get(`${references}/article-units`, referenceScope("read"), ({ own }) => own(units).all().map(toUnit));

  post(`${references}/article-units`, referenceScope("create"), ({ own, body }) =>
    toUnit(addUnit(own, parseInput(articleUnitPayloadSchema, body))),
  );
};

/**
 * The code must be new among the caller’s units, and the check comes before the row is added.
 * Input is expected to be parsed already, as the route does.
 */
export const addUnit = (own: Own, input: ArticleUnitPayload) => {
  if (own(units).find({ code: input.code })) throw invalidField("code", "Une autre unité porte déjà ce code.");
  return own(units).add(input);
};

const toUnit = ({ id, code, name }: StoredUnit): ArticleUnit => ({ id, code, name });
