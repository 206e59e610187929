import { ArrowRight } from "lucide-react";
import { Link } from "@/core/navigation/Link";
import { CreateEspaceLink } from "./CreateEspaceLink";
import { HomeSection } from "./HomeSection";

export const HomeFinalCall = () => (
  <HomeSection label="À vous" title="Commencez avec ce dont vous avez besoin.">
    <div className="flex flex-wrap gap-3 max-sm:flex-col">
      <CreateEspaceLink className="btn-principal">
        Créer mon espace
        <ArrowRight size={20} strokeWidth={1.75} aria-hidden />
      </CreateEspaceLink>
      <Link href="/tarification" className="btn-blanc">
        Consulter les tarifs
      </Link>
    </div>
  </HomeSection>
);
