export const auditPageSize = 100;

/** Which entries a page shows, and where one can go from it; nothing when they all stand on one page. */
export const auditPaging = (offset: number, count: number) => {
  if (offset === 0 && count < auditPageSize) return null;
  return {
    first: count === 0 ? offset : offset + 1,
    last: offset + count,
    previous: offset === 0 ? null : Math.max(0, offset - auditPageSize),
    next: count < auditPageSize ? null : offset + auditPageSize,
  };
};
