/*
 * Renders the link to "/" that the not-found and route-error screens offer as their way out.
 */
import { House } from "lucide-react";
import { Link } from "@/core/navigation/Link";

export const HomeLink = () => (
  <Link href="/" className="not-found-home btn-principal">
    <House size={20} strokeWidth={1.75} aria-hidden />
    Revenir à l’accueil
  </Link>
);
