import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "vitest";

const sources = readdirSync("src", { recursive: true, encoding: "utf8" })
  .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
  .map((file) => ({ file, text: readFileSync(join("src", file), "utf8") }));

/** The text of each call, up to its closing bracket. */
const callsOf = (name: string, text: string) =>
  [...text.matchAll(new RegExp(`${name}\\(`, "g"))].map(({ index }) => {
    let depth = 0;
    const end = [...text.slice(index)].findIndex((letter) => {
      if (letter === "(") depth += 1;
      if (letter === ")") depth -= 1;
      return letter === ")" && depth === 0;
    });
    return text.slice(index, index + end);
  });

test("a form that updates a record reads it again first, or it would undo what a colleague changed", () => {
  const changeForms = sources.flatMap(({ file, text }) =>
    callsOf("useSchemaForm", text)
      .filter((call) => /\.update[A-Z]\w*\(/.test(call))
      .map((call) => ({ file, readsAgain: /\blatest\b/.test(call) })),
  );
  expect(changeForms.length).toBeGreaterThan(15);
  expect(changeForms.filter(({ readsAgain }) => !readsAgain)).toEqual([]);
});
