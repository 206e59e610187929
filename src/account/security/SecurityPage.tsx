import { useAuth } from "@/core/session/contextAuthentification";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { AccountSecuritySettings } from "./AccountSecuritySettings";
import { AuthorizedDevicesSection } from "./AuthorizedDevicesSection";

const SecurityPage = () => {
  const { utilisateur } = useAuth();
  if (!utilisateur) return null;
  const { sessionId } = utilisateur;
  return (
    <PageHeader titre="Sécurité" infos="Protégez votre compte et consultez les appareils qui y sont connectés.">
      <div className="flex flex-col gap-8">
        <AccountSecuritySettings key={sessionId} sessionId={sessionId} />
        <AuthorizedDevicesSection sessionId={sessionId} />
      </div>
    </PageHeader>
  );
};

export default SecurityPage;
