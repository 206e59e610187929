/** The number of a record, whatever it came as, or null where there is none. */
export const parsePositiveId = (value: unknown) => {
  const id = Number(value);
  return Number.isInteger(id) && id > 0 ? id : null;
};
