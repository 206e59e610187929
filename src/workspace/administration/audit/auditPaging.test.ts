import { expect, test } from "vitest";
import { auditPaging } from "./auditPaging";

test.each([
  [0, 99, null],
  [0, 100, { first: 1, last: 100, previous: null, next: 100 }],
  [100, 40, { first: 101, last: 140, previous: 0, next: null }],
  [100, 0, { first: 100, last: 100, previous: 0, next: null }],
])("from entry %i on with %i entries", (offset, count, paging) => expect(auditPaging(offset, count)).toEqual(paging));
