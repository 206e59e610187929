/** Once the press that took the focus is over: a line that appears under the field would move its button away. */
export const afterPress = (show: () => void) => setTimeout(show, 250);
