/*
 * Closes the page with two ways to go on: the visitor's workspaces or the prices. `EspacesLink`
 * writes its own text according to the session, so only the arrow is passed to it.
 */
import { ArrowRight } from "lucide-react";
import { Link } from "@/core/navigation/Link";
import { EspacesLink } from "./EspacesLink";
import { HomeSection } from "./HomeSection";

export const HomeFinalCall = () => (
  <HomeSection label="À vous" title="Commencez avec ce dont vous avez besoin.">
    <div className="flex flex-wrap gap-3 max-sm:flex-col">
      <EspacesLink className="btn-principal">
        <ArrowRight size={20} strokeWidth={1.75} aria-hidden />
      </EspacesLink>
      <Link href="/tarification" className="btn-blanc">
        Consulter les tarifs
      </Link>
    </div>
  </HomeSection>
);
