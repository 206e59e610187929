import type { DocumentAtom, DocumentDefinition } from "../atoms/documentDefinition";

/** The group of the atoms that name no section. */
export const defaultSection = "__default__";

export type AtomGroup = { section: string; items: DocumentAtom[] };

export const isTitle = (atom: DocumentAtom) => atom.kind === "title";

/** A group made only of titles is neither measured nor drawn. */
export const hasContent = ({ items }: AtomGroup) => !items.every(isTitle);

/** Gives every atom its `kind`, and every title a section: that of the next block, without which it is dropped. */
export const normalizeDocumentAtoms = (
  atoms: DocumentAtom[],
  isSectionTitle: DocumentDefinition["isSectionTitle"],
): DocumentAtom[] =>
  atoms.flatMap((atom, index): DocumentAtom[] => {
    if (!isSectionTitle(atom)) return [{ ...atom, kind: atom.kind ?? "content" }];
    const section = atom.section?.trim()
      ? atom.section
      : atoms.slice(index + 1).find((next) => !isSectionTitle(next) && next.section?.trim())?.section;
    return section ? [{ ...atom, section, kind: "title" }] : [];
  });

export const groupAtomsBySection = (atoms: DocumentAtom[]): AtomGroup[] => {
  const groups: AtomGroup[] = [];
  for (const atom of atoms) {
    const section = atom.section ?? defaultSection;
    const last = groups.at(-1);
    if (last?.section === section) last.items.push(atom);
    else groups.push({ section, items: [atom] });
  }
  return groups;
};
