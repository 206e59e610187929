import { expect, test } from "vitest";
import { readClientIds } from "./mcpPolicyForm";

// Covers both line endings, padding, a blank line and a duplicate.
test("each identifier counts once, whatever stands around it", () =>
  expect(readClientIds("a\r\n a \n\nb")).toEqual(["a", "b"]));
