import { LockKeyhole } from "lucide-react";
import { useMay } from "@/core/workspace/useMay";
import { EmptyPage } from "@/ui/page/status/EmptyPage";
import type { ModuleAccess } from "./moduleAccess";

/** Stands before a page that was closed while somebody was typing there. It comes back with the right. */
export const WithdrawnPage = ({ access }: { access: ModuleAccess }) => {
  const mayReopen = useMay()("espace.modules.manage");
  const isRole = access === "refused";
  const reason = isRole ? "Votre rôle ne permet plus d’ouvrir cette page." : "Cette application a été désactivée.";
  return (
    <EmptyPage
      isAllowed={!isRole && mayReopen}
      icon={LockKeyhole}
      titre="Accès retiré"
      text={`${reason} Ce que vous avez saisi n’est pas enregistré. Gardez cette page ouverte : vous le retrouverez avec l’accès.`}
    />
  );
};
