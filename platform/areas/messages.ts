import type { Area } from "../core/area";
import { userScope } from "../core/scopes";

/** Nobody can write a message yet: there is no conversation. */
export const messages: Area = ({ get }) => {
  get("/api/messages/unread-count", userScope, () => ({ unreadCount: 0 }));
  get("/api/messages/conversations-page", userScope, ({ query }) => ({
    items: [],
    limit: Number(query.limit ?? 10),
    offset: Number(query.offset ?? 0),
    hasMore: false,
  }));
};
