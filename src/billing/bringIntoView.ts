/** As the `ref` of what tells about a press elsewhere on a long page. */
export const bringIntoView = (element: HTMLElement | null) => element?.scrollIntoView({ block: "nearest" });
