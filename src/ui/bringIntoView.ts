/** As the `ref` of what a person must see at once: an answer to a press elsewhere on the page, the current entry of a list. */
export const bringIntoView = (element: HTMLElement | null) => element?.scrollIntoView({ block: "nearest" });
