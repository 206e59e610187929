type QueryValue = string | number | boolean | null | undefined;

/** Adds the parameters that have a value, which the empty text is not, but 0 and false are. A list repeats its name. */
export const withQuery = (path: string, params: Record<string, QueryValue | readonly QueryValue[]>) => {
  const pairs = Object.entries(params).flatMap(([name, values]) =>
    [values].flat().flatMap((value) => ((value ?? "") === "" ? [] : [[name, String(value)]])),
  );
  return pairs.length > 0 ? `${path}?${new URLSearchParams(pairs)}` : path;
};
