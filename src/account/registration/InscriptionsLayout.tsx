import type { PropsWithChildren } from "react";
import { AuthPanels } from "../signIn/AuthPanels";

const InscriptionsLayout = ({ children }: PropsWithChildren) => (
  <AuthPanels
    title="Démarrons ensemble"
    text="Créez votre compte facilement et découvrez gratuitement tous nos services adaptés à vos besoins et activités."
  >
    {children}
  </AuthPanels>
);

export default InscriptionsLayout;
