/** Where a place in a text has gone once that text has changed: it stays beside the longest run of letters that is still there. */
export const followPlace = (before: string, after: string, place: number) => {
  const rest = before.length - place;
  // Something was put in front of it: its letters may stand there too.
  if (after.endsWith(before)) return after.length - rest;
  for (let length = Math.max(place, rest); length > 0; length--) {
    const left = length <= place ? after.indexOf(before.slice(place - length, place)) : -1;
    if (left >= 0) return left + length;
    const right = length <= rest ? after.indexOf(before.slice(place, place + length)) : -1;
    if (right >= 0) return right;
  }
  return after.length;
};
