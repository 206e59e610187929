import { expect, test } from "vitest";
import { withQuery } from "./withQuery";

test.each([
  [{ search: "", status: null, page: undefined }, "/sales"],
  [{ search: "a b", offset: 0, active: false }, "/sales?search=a+b&offset=0&active=false"],
  [{ type: ["client", "", "prospect"] }, "/sales?type=client&type=prospect"],
])("the parameters %j give %s", (params, address) => expect(withQuery("/sales", params)).toBe(address));
