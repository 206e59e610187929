/** For questions whose failure the person reads at once, also offline, and answers with "Réessayer". */
export const askedOnce = { retry: false, networkMode: "always" } as const;
