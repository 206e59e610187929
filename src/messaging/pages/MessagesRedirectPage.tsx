/*
 * Renders no page of its own and redirects to the conversation list.
 */
import { redirect } from "@/core/navigation/routes/routeErrors";

const MessagesRedirectPage = () => redirect("/espace/messages/listes-messages");

export default MessagesRedirectPage;
