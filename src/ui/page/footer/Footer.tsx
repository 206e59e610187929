import { apiUrl } from "@/core/api/apiUrl";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { useModules } from "@/core/workspace/contextModules";
import { operator } from "./operator";
import { TmdbAttribution } from "./TmdbAttribution";

/** A link with a module is there while the platform offers it. */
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

/** Who is behind the platform, and the way to what a visitor may want to read or install. */
export const Footer = () => {
  const { catalogModules } = useModules();
  const isPublished = (moduleKey: ModuleKey) => catalogModules.some(({ codeModule }) => codeModule === moduleKey);
  const { name, since, email, telephone, registeredOffice, taxNumber, establishmentNumber } = operator;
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
