import type { RouteParams } from "./routerHooks";

/** From the most exact to the vaguest: texts made of these letters sort the patterns. */
const ranks = { literal: "a", parameter: "b", rest: "c", optionalRest: "d" };

type PatternSegment = { kind: keyof typeof ranks; name: string };

const segmentsOf = (path: string) => {
  if (!path.startsWith("/")) throw new Error("Le chemin du panneau doit être absolu.");
  return path.split("/").filter(Boolean);
};

/** Reads `nouveau`, `[id]`, `[...segments]` or `[[...segments]]`. */
const readPatternSegment = (text: string): PatternSegment => {
  const [, optional, dots, name] = /^\[(\[)?(\.{3})?([^[\]]+)\]+$/.exec(text) ?? [];
  if (!name) return { kind: "literal", name: text };
  if (!dots) return { kind: "parameter", name };
  return { kind: optional ? "optionalRest" : "rest", name };
};

const specificityOf = (pattern: string) =>
  segmentsOf(pattern)
    .map((segment) => ranks[readPatternSegment(segment).kind])
    .join("");

const decode = (segment: string) => {
  try {
    return decodeURIComponent(segment);
  } catch {
    return null;
  }
};

/** What a path gives for the names of a pattern, or null where it doesn't fit. */
const readParams = (pattern: string, path: string): RouteParams | null => {
  const params: RouteParams = {};
  const segments = segmentsOf(path);
  for (const { kind, name } of segmentsOf(pattern).map(readPatternSegment)) {
    const [segment] = segments;
    if (segment === undefined) return kind === "optionalRest" ? params : null;

    if (kind === "literal") {
      if (segments.shift() !== name) return null;
    } else {
      const taken = segments.splice(0, kind === "parameter" ? 1 : segments.length).map(decode);
      if (taken.includes(null)) return null;
      Object.assign(params, { [name]: kind === "parameter" ? taken[0] : taken });
    }
  }
  return segments.length === 0 ? params : null;
};

/** The most exact of the patterns that a path fits, with what it gives for their names. */
export const matchWorkspaceRoute = (path: string, patterns: readonly string[]) => {
  const [match = null] = patterns
    .flatMap((pattern) => {
      const params = readParams(pattern, path);
      return params ? [{ pattern, params }] : [];
    })
    .sort((a, b) => specificityOf(a.pattern).localeCompare(specificityOf(b.pattern)));
  return match;
};
