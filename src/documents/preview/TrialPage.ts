const overflowTolerancePx = 1;
const slotSelector = ".document-pagination-slot";

/** An atom as the source page draws it. */
export type SourceItem = { groupIndex: number; groupNode: Element; atomNode: Element };

export const findColumnSlot = (page: Element, columnIndex: number) =>
  page.querySelector(`[data-document-column-index="${columnIndex}"]`);

export const copyElement = <Copied extends Element>(element: Copied, { deep }: { deep: boolean }): Copied =>
  element.ownerDocument.importNode(element, deep);

/** A hidden copy of a template page, on which the items of one column are tried. */
export class TrialPage {
  private readonly page: Element;
  private readonly slot: Element;
  private readonly slots: Element[];
  private readonly groups = new Map<number, Element>();

  /** `earlierColumns`: the final markup, on this page, of each column before the measured one. */
  constructor(host: Element, template: Element, earlierColumns: (string | undefined)[]) {
    this.page = copyElement(template, { deep: true });
    this.page.removeAttribute("data-document-template-page");
    this.page.setAttribute("data-document-candidate-page", "true");
    this.slots = [...this.page.querySelectorAll(slotSelector)];

    const slot = findColumnSlot(this.page, earlierColumns.length);
    if (!slot) throw new Error(`Colonne de pagination ${earlierColumns.length} introuvable.`);
    this.slot = slot;

    earlierColumns.forEach((markup, columnIndex) => {
      if (!markup) return;
      const earlier = findColumnSlot(this.page, columnIndex);
      if (!earlier) throw new Error(`Colonne de pagination ${columnIndex} introuvable pour la mesure coordonnée.`);
      earlier.innerHTML = markup;
    });
    for (const element of this.page.querySelectorAll("[id]")) element.removeAttribute("id");
    host.append(this.page);
  }

  get markup() {
    return this.slot.innerHTML;
  }

  get hasOtherColumns() {
    return this.slots.some((slot) => slot !== this.slot && slot.childElementCount > 0);
  }

  get fits() {
    return [this.page, ...this.slots].every((box) => box.scrollHeight <= box.clientHeight + overflowTolerancePx);
  }

  /** Puts `node`, a copy of the whole item by default, in the item's group; returns how to take it off. */
  put({ groupIndex, groupNode, atomNode }: SourceItem, node = copyElement(atomNode, { deep: true })) {
    const group = this.groups.get(groupIndex) ?? copyElement(groupNode, { deep: false });
    if (!group.parentNode) {
      group.removeAttribute("data-document-column-index");
      this.groups.set(groupIndex, group);
      this.slot.append(group);
    }
    group.append(node);
    return () => {
      node.remove();
      if (group.childElementCount === 0) group.remove();
    };
  }

  /** Leaves the items on the page when they fit together. */
  tryPut(...items: SourceItem[]) {
    const removals = items.map((item) => this.put(item));
    const { fits } = this;
    if (!fits) for (const remove of removals) remove();
    return fits;
  }

  remove() {
    this.page.remove();
  }
}
