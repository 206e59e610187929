export type SmartInputOption = { id: string; label: string; value: string | number | boolean | null };

export type SmartInputFilterGroup = {
  id: string;
  label: string;
  /** "select" shows the group's label over a scrolling list; any other the options alone. */
  type?: string;
  /** `false`: one option of the group at a time. */
  multiple?: boolean;
  options: readonly SmartInputOption[];
};

export type SmartInputFilter = { groupId: string; groupLabel: string; option: SmartInputOption };

export type SmartInputGroupBy = { groupId: string; optionId: string; label: string };

/** The chips of a group's chosen options. */
export const chipsOf = ({ id, label, options }: SmartInputFilterGroup, chosenIds: readonly string[]) =>
  options
    .filter((option) => chosenIds.includes(option.id))
    .map((option): SmartInputFilter => ({ groupId: id, groupLabel: label, option }));

const identity = ({ groupId, option }: SmartInputFilter) => JSON.stringify([groupId, option.id, option.value]);

export const sameFilterList = (one: readonly SmartInputFilter[], other: readonly SmartInputFilter[]) =>
  one.map(identity).join() === other.map(identity).join();

export const isFilterOf = (groupId: string, optionId: string) => (filter: SmartInputFilter) =>
  filter.groupId === groupId && filter.option.id === optionId;

/** The filters after a press on an option of the group. */
export const toggleFilter = (
  filters: readonly SmartInputFilter[],
  group: SmartInputFilterGroup,
  option: SmartInputOption,
) => {
  const isPressed = isFilterOf(group.id, option.id);
  if (filters.some(isPressed)) return filters.filter((filter) => !isPressed(filter));
  const kept = group.multiple === false ? filters.filter(({ groupId }) => groupId !== group.id) : filters;
  return [...kept, { groupId: group.id, groupLabel: group.label, option }];
};
