import { type Editor, Node, Path, type Point } from "slate";

/** The document as one text, a line for each block, and the way from its points to places in that text and back. */
export const textPlaces = (editor: Editor) => {
  let text = "";
  const leaves = Array.from(Node.texts(editor), ([leaf, path]) => {
    if (text && path.at(-1) === 0) text += "\n";
    const start = text.length;
    text += leaf.text;
    return { path, start, length: leaf.text.length };
  });
  return {
    text,
    placeOf: ({ path, offset }: Point) => (leaves.find((leaf) => Path.equals(leaf.path, path))?.start ?? 0) + offset,
    pointAt: (place: number): Point => {
      const { path = [], start = 0, length = 0 } = leaves.findLast((leaf) => leaf.start <= place) ?? {};
      return { path, offset: Math.min(place - start, length) };
    },
  };
};
