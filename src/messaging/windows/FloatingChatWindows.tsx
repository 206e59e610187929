import { dynamic } from "@/core/navigation/dynamic";
import { useAuth } from "@/core/session/contextAuthentification";
import { useMessagesContext } from "./MessagesProvider";

const ChatWindowStack = dynamic(async () => (await import("./ChatWindowStack")).ChatWindowStack);

/** The conversations that stay within reach over every page. Their code comes with the first of them. */
export const FloatingChatWindows = () => {
  const { authStatus, utilisateur } = useAuth();
  const { chatWindows } = useMessagesContext();
  if (authStatus !== "authenticated") return null;
  if (!utilisateur) throw new Error("Une session authentifiée doit contenir un utilisateur.");
  return chatWindows.length > 0 && <ChatWindowStack chatWindows={chatWindows} />;
};
