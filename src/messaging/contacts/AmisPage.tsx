import { PageHeader } from "@/ui/page/header/PageHeader";
import { AmisList } from "./AmisList";

const AmisPage = () => (
  <PageHeader titre="Amis" infos="Retrouvez vos amis et démarrez une conversation.">
    <AmisList />
  </PageHeader>
);

export default AmisPage;
