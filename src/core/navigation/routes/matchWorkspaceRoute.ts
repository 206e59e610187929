import type { RouteParams } from "../routerHooks";

/** From most to least specific: patterns are sorted by the string of their segments’ ranks. */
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

/** The params of a path for a pattern, or null when it doesn’t match. */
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

/** The most specific pattern that a path matches, with its params. */
export const matchWorkspaceRoute = (path: string, patterns: readonly string[]) => {
  const [match = null] = patterns
    .flatMap((pattern) => {
      const params = readParams(pattern, path);
      return params ? [{ pattern, params }] : [];
    })
    .sort((a, b) => specificityOf(a.pattern).localeCompare(specificityOf(b.pattern)));
  return match;
};
