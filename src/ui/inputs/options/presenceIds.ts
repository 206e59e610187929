import type { SelectOption } from "../fieldTypes";

/** The server takes no more in one question. */
const mostUsersAtOnce = 200;

/** The users whose presence a list of options shows. Those past the limit are listed without theirs. */
export const presenceIds = (options: readonly SelectOption[]) => {
  const ids = options.flatMap(({ avatar }) => avatar?.utilisateurId ?? []);
  return [...new Set(ids)]
    .filter((id) => Number.isSafeInteger(id) && id > 0)
    .sort((one, other) => one - other)
    .slice(0, mostUsersAtOnce);
};
