import { dynamic } from "@/core/navigation/routes/dynamic";
import { useAuth } from "@/core/session/contextAuthentification";
import { useMessagesContext } from "./MessagesProvider";

const ChatWindowStack = dynamic(async () => (await import("./ChatWindowStack")).ChatWindowStack);

/** The chat windows over every page. Their code is loaded only when there is one. */
export const FloatingChatWindows = () => {
  const { authStatus, utilisateur } = useAuth();
  const { chatWindows } = useMessagesContext();
  if (authStatus !== "authenticated") return null;
  if (!utilisateur) throw new Error("Une session authentifiée doit contenir un utilisateur.");
  return chatWindows.length > 0 && <ChatWindowStack chatWindows={chatWindows} />;
};
