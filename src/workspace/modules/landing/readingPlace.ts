/** Which group one is reading: the one at a quarter of the window's height, or the last once its end is in view. */
export const readingPlace = (groups: { bottom: number }[], windowHeight: number) => {
  const last = groups.length - 1;
  const isAtEnd = groups.every(({ bottom }) => bottom <= windowHeight);
  const place = groups.findIndex(({ bottom }) => bottom > windowHeight * 0.25);
  return isAtEnd || place === -1 ? last : place;
};
