import { expect, test } from "vitest";
import { auditQuery, listQuery } from "./commercialRequest";

test.for([
  [listQuery(""), "?search="],
  [listQuery("a b", 4), "?search=a+b&partnerId=4"],
  [auditQuery(""), ""],
  [auditQuery({}), ""],
  [auditQuery("a b"), "?search=a%20b"],
  [auditQuery({ entityType: "sales_order", entityId: 0, limit: 0, offset: 0 }), "?entityType=sales_order&entityId=0"],
])("the query %s", ([query, expected]) => expect(query).toBe(expected));
