/** The PDF library, imported on first use. It expects the global `Iterator`, which Node has only from version 22. */
export const loadUnpdf = () => {
  if (!("Iterator" in globalThis)) {
    Object.assign(globalThis, { Iterator: { prototype: Object.getPrototypeOf(Object.getPrototypeOf([].values())) } });
  }
  return import("unpdf");
};
