/*
 * Checks the pure drawing functions without a canvas or a component: pressure from pointer
 * samples, erasing, the undo and redo history, and the SVG output. Strokes are short horizontal
 * lines with one-letter ids, so a whole history can be compared as a string such as "BC".
 */
import { expect, test } from "vitest";
import {
  addStroke,
  capturePoint,
  clear,
  eraseAt,
  redo,
  type SignatureStroke,
  type StrokeHistory,
  undo,
} from "./signatureDrawing";
import { drawingToSvg } from "./strokePath";

/**
 * Without a previous point the speed is 0, so these points get the highest computed pressure,
 * 0.92.
 */
const pointAt = (x: number, y: number) => capturePoint({ x, y }, { pointerType: "mouse", pressure: 0, timeStamp: 0 });
const line = (id: string, y: number): SignatureStroke => ({
  id,
  color: "#111827",
  size: 4,
  points: [pointAt(0, y), pointAt(200, y)],
});
const drawn = (...strokes: SignatureStroke[]): StrokeHistory => ({ strokes, redoStack: [] });
const idsOf = ({ strokes }: StrokeHistory) => strokes.map(({ id }) => id).join("");

// From (0, 0) at time 0, the speed equals the distance: 22 units give 1 - 22 / 44 = 0.5. A pen
// that reports 0 falls back to this speed rule.
test.each([
  ["touch", 0.5, 2, 0.92],
  ["touch", 0.5, 22, 0.5],
  ["mouse", 0.5, 44, 0.16],
  ["pen", 0.7, 44, 0.7],
  ["pen", 0.01, 44, 0.05],
  ["pen", 0, 22, 0.5],
])("a %s that reports %s and moves %s units in 16 ms presses %s", (pointerType, pressure, x, expected) => {
  const point = capturePoint({ x, y: 0 }, { pointerType, pressure, timeStamp: 16 }, pointAt(0, 0));
  expect(point.pressure).toBeCloseTo(expected);
});

test("the eraser takes the oldest stroke within its radius, between two points or on a dot", () => {
  // The radius of 20 is inclusive: y = 30 still touches B at y = 10, and y = 31 touches nothing.
  // At y = 5 both lines are in reach, and A goes as the older.
  const history = drawn(line("A", 0), line("B", 10), { ...line("C", 0), points: [pointAt(500, 0)] });
  const erased = (x: number, y: number) => idsOf(eraseAt(history, { x, y }));
  expect([erased(100, 5), erased(100, 30), erased(100, 31), erased(520, 0)]).toEqual(["BC", "AC", "ABC", "AB"]);
});

test("undo drops the newest stroke, and redo lasts until something is drawn or erased", () => {
  const all = drawn(line("A", 0), line("B", 100), line("C", 200));
  // Erasing A leaves "BC" and undo leaves "B", so redo can only return to "BC".
  const undone = undo(eraseAt(all, { x: 0, y: 0 }));
  expect([undone, redo(undone), redo(clear(all))].map(idsOf)).toEqual(["B", "BC", "ABC"]);

  // A hit or a new stroke empties the redo stack; the miss at x = 800 returns the history
  // untouched, so redo still works.
  expect(eraseAt(undo(all), { x: 0, y: 0 }).redoStack).toEqual([]);
  expect(addStroke(undo(all), line("D", 0)).redoStack).toEqual([]);
  expect(idsOf(redo(eraseAt(undo(all), { x: 800, y: 0 })))).toBe("ABC");
});

test("a dot becomes a closed SVG path, whose colour can’t leave its attribute", () => {
  const dot = { ...line("A", 0), color: '"><script>', points: [pointAt(50, 50)] };
  expect(drawingToSvg({ version: 1, width: 900, height: 300, strokes: [dot] })).toMatch(
    /viewBox="0 0 900 300"><path d="M( \d+\.\d\d){2}( Q( \d+\.\d\d){4})+ Z" fill="&quot;&gt;&lt;script&gt;"\/><\/svg>$/,
  );
});
