/** The PDF library, imported on first use. It expects what Node has only from version 22. */
export const loadUnpdf = () => {
  if (!("Iterator" in globalThis)) {
    Object.assign(globalThis, { Iterator: { prototype: Object.getPrototypeOf(Object.getPrototypeOf([].values())) } });
  }
  if (!("transferToFixedLength" in ArrayBuffer.prototype)) {
    const transferToFixedLength = function (this: ArrayBuffer, length: number) {
      return this.slice(0, length);
    };
    Object.assign(ArrayBuffer.prototype, { transferToFixedLength });
  }
  return import("unpdf");
};
