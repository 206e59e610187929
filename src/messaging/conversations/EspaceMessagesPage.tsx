import { UnifiedMessages } from "./UnifiedMessages";

const EspaceMessagesPage = () => <UnifiedMessages scope="espace" conversationId={null} />;

export default EspaceMessagesPage;
