let lastId = 0;

/**
 * For the ref of a row, a card or a section’s header whose name carries `data-record-name`: its actions are described by that name, since
 * "Modifier" is heard once for each record of a list. In a function of its own, which React calls after each render: the
 * actions change with the record.
 */
export const describeActions = (record: HTMLElement | null) => {
  const name = record?.querySelector("[data-record-name]");
  if (!record || !name) return;
  if (!name.id) {
    lastId += 1;
    name.id = `record-${lastId}`;
  }
  for (const action of record.querySelectorAll("button, a"))
    if (!name.contains(action) && !action.hasAttribute("aria-describedby"))
      action.setAttribute("aria-describedby", name.id);
};
