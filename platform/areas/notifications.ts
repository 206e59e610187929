import type { Area } from "../core/area";
import { userScope } from "../core/scopes";

/** Nothing sends a notification yet: nobody has any. */
export const notifications: Area = ({ get }) => {
  get("/notifications", userScope, () => []);
  get("/notifications/count", userScope, () => ({ total: 0, unread: 0 }));
};
