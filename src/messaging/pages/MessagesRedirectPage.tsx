import { redirect } from "@/core/navigation/routeErrors";

const MessagesRedirectPage = () => redirect("/espace/messages/listes-messages");

export default MessagesRedirectPage;
