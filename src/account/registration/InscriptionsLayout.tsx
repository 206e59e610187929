/*
 * Frames the registration pages in the shared sign-in panels; the redirect in the address decides,
 * through purposeTextsOf, which texts are spread over the default title and text.
 */
import type { PropsWithChildren } from "react";
import { useSearchParams } from "@/core/navigation/routerHooks";
import { AuthPanels } from "../signIn/AuthPanels";
import { purposeTextsOf } from "../signIn/purposeTexts";
import { readRedirect } from "../signIn/readRedirect";

const InscriptionsLayout = ({ children }: PropsWithChildren) => (
  <AuthPanels
    title="Démarrons ensemble"
    text="Créez votre compte facilement et découvrez gratuitement tous nos services adaptés à vos besoins et activités."
    {...purposeTextsOf(readRedirect(useSearchParams()))}
  >
    {children}
  </AuthPanels>
);

export default InscriptionsLayout;
