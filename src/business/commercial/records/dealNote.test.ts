import { expect, test } from "vitest";
import { withoutDealNote, writeDealNote } from "./dealNote";

const note = writeDealNote("16", "Buffet : 40 personnes");

test.for<[string, string]>([
  [note, ""],
  [`${note}Livraison vendredi`, "Livraison vendredi"],
  [`Livraison vendredi\n${note.trim()}`, "Livraison vendredi\n"],
  ["Buffet pour 40 personnes", "Buffet pour 40 personnes"],
])("of the notes %j, the customer reads %j", ([notes, printed]) => expect(withoutDealNote(notes)).toBe(printed));
