/*
 * Draws the footer of the public pages from the constant details of the operator and a fixed list
 * of links. The module catalogue, read from context at each render, decides what else shows: a
 * link that carries a module key, and the attribution of the film database, appear only while the
 * catalogue has their module. Links without a key don't depend on it. The list itself is built
 * once, when the module loads, so the Android address is computed then and not at each render.
 */
import { apiUrl } from "@/core/api/transport/apiUrl";
import { Image } from "@/core/navigation/Image";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useModules } from "@/core/workspace/contextModules";
import { operator } from "./operator";

/** A link with a module is shown only while the catalogue has that module. */
const links: { label: string; href: string; moduleKey?: ModuleKey }[] = [
  { label: "Télécharger Brevantil pour Android", href: apiUrl("/android/releases/latest/download") },
  { label: "Extension WiFi pour Windows", href: "/extensions/windows/wifi", moduleKey: "wifi" },
  { label: "Extension Médiathèque pour Windows", href: "/extensions/windows/mediatheque", moduleKey: "mediatheques" },
  { label: "Offres d’emploi", href: "/emplois", moduleKey: "rh" },
  { label: "Assistants IA et MCP", href: "/mcp" },
  { label: "Documentation MCP", href: "/mcp/documentation" },
  { label: "Mentions légales", href: "/mentions-legales" },
  { label: "Politique de confidentialité", href: "/politique-confidentialite" },
  { label: "Conditions d’utilisation", href: "/conditions-utilisation" },
  { label: "Suppression des données", href: "/suppression-donnees" },
];

/** The public pages' footer: the operator, and the legal and install links. */
export const Footer = () => {
  // The catalogue decides here, not the rights of a person: the footer asks no access rule before
  // it shows a link.
  const { catalogModules } = useModules();
  // An exact match on the code. With an empty catalogue the three links that carry a key drop out
  // and seven of the ten remain; with "wifi" alone there are eight, and the film attribution stays
  // hidden.
  const isPublished = (moduleKey: ModuleKey) => catalogModules.some(({ codeModule }) => codeModule === moduleKey);
  const { name, since, email, telephone, registeredOffice, taxNumber, establishmentNumber } = operator;
  // The closing year is read from the clock at each render. Each link's address is also its React
  // key, so two entries of the list must not share one. TmdbAttribution is a constant declared
  // further down, which works because it is read only when the footer renders, after the whole
  // module has run.
  return (
    <footer className="footer border-line border-t bg-surface text-muted text-sm">
      <div className="mx-auto grid max-w-300 gap-x-12 gap-y-8 px-4 py-8 sm:px-6 md:grid-cols-[2fr_3fr]">
        <div className="footer-column flex flex-col gap-1">
          <h2 className="font-semibold text-ink">À propos</h2>
          <p>
            {name}, {since}–{new Date().getFullYear()}
          </p>
          <p>
            <a href={`mailto:${email}`} className="text-accent">
              {email}
            </a>
          </p>
          <p>Téléphone : {telephone}</p>
          <p>Siège social : {registeredOffice}</p>
          <p>
            NIF {taxNumber} · STAT {establishmentNumber}
          </p>
          <p>Représentant légal : {operator.legalRepresentative}</p>
          {isPublished("mediatheques") && <TmdbAttribution />}
        </div>
        <div className="footer-column">
          <h2 className="font-semibold text-ink">Résumé</h2>
          <p className="mt-1">
            Brevantil met en ligne l’activité des entreprises et des particuliers, dans une seule application.
          </p>
          <p className="mt-1">Notre mission : des outils numériques accessibles, utiles et adaptés à chaque projet.</p>
          <div className="mt-3 grid gap-x-6 sm:grid-cols-2">
            {links.map(
              ({ label, href, moduleKey }) =>
                (!moduleKey || isPublished(moduleKey)) && (
                  <p key={href}>
                    <a href={href} className="inline-block py-1.5 text-ink hover:text-accent pointer-coarse:py-3">
                      {label}
                    </a>
                  </p>
                ),
            )}
          </div>
        </div>
      </div>
    </footer>
  );
};

/** The attribution that the film database requires, verbatim. */
const TmdbAttribution = () => (
  <div className="mt-2 flex flex-wrap items-center gap-2.5 text-xs">
    <a href="https://www.themoviedb.org/" target="_blank" rel="noopener noreferrer" aria-label="TMDB">
      <Image src="/images/tmdb.svg" alt="TMDB" width={66} height={24} className="h-6 max-w-30" />
    </a>
    <span lang="en">This product uses the TMDB API but is not endorsed or certified by TMDB.</span>
  </div>
);
