/** In a split pane, a step replaces the page rather than mount another: the questionnaire keeps its answers. */
export const samePage = { keepPage: true };
