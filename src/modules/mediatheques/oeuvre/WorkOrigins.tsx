/*
 * Builds the blocks of a work's page that name its companies, countries, networks and creators.
 * Plain arrays are turned into a common link shape, which a row component draws as pills with an
 * optional logo. The production and broadcast sections disappear when both of their lists are
 * empty, and a row disappears when its own list is. With two companies and no country, for
 * instance, the production section shows a single row.
 */
import { countryName } from "@/core/values/countryName";
import { CatalogueImage } from "../catalogue/CatalogueImage";
import type { CatalogueWorkDetails } from "../records/workDetails";
import { ClassificationPill } from "./ClassificationPill";
import { PeopleStrip } from "./PeopleStrip";
import { WorkSection } from "./WorkSection";

const rows = "flex flex-wrap gap-x-10 gap-y-3";

/** Who made a work and where, and who broadcasts a series. */
export const WorkOrigins = ({ details }: { details: CatalogueWorkDetails }) => {
  const { productionCompanies, productionCountries, seriesMetadata } = details;
  // A work without series metadata gets three empty lists here, so the code below needs no null
  // checks. The defaults replace undefined alone: a null list would pass through and break on its
  // length.
  const { networks = [], originCountries = [], createdBy = [] } = seriesMetadata ?? {};
  return (
    <>
      {productionCompanies.length + productionCountries.length > 0 && (
        <WorkSection titre="Production">
          <div className={rows}>
            <LinkRow
              label="Sociétés de production"
              links={productionCompanies.map(({ name, logoUrl }) => ({ path: "companies", key: name, name, logoUrl }))}
            />
            <LinkRow
              label="Pays de production"
              links={productionCountries.map(({ countryCode, name }) => ({
                path: "pays",
                key: countryCode,
                name: `${name} (${countryCode})`,
              }))}
            />
          </div>
        </WorkSection>
      )}
      {networks.length + originCountries.length > 0 && (
        <WorkSection titre="Diffusion de la série">
          <div className={rows}>
            <LinkRow
              label="Chaînes et plateformes"
              links={networks.map(({ name, logoUrl }) => ({ path: "plateformes", key: name, name, logoUrl }))}
            />
            <LinkRow
              label="Pays d’origine"
              links={originCountries.map((code) => ({ path: "pays", key: code, name: countryName(code) }))}
            />
          </div>
        </WorkSection>
      )}
      <PeopleStrip titre="Créateurs de la série" people={createdBy} profile="createurs" />
    </>
  );
};

/**
 * The shape that companies, networks and countries share once mapped, so that one row component
 * can draw them all.
 */
type ClassificationLink = {
  path: "pays" | "companies" | "plateformes";
  /**
   * Identifies the item within its row and is also the value handed to the pill, so it has to be
   * unique per row. Companies and networks use their name, countries their code.
   */
  key: string;
  name: string;
  /**
   * Left out for countries. Without a logo, the pill holds the name alone.
   */
  logoUrl?: string | null;
};

/** Leads to the other works of the same company or country. */
const LinkRow = ({ label, links }: { label: string; links: ClassificationLink[] }) =>
  links.length > 0 && (
    <div className="flex flex-col gap-1.5">
      <h3 className="text-muted text-sm">{label}</h3>
      <ul className="flex flex-wrap gap-2">
        {links.map(({ path, key, name, logoUrl }) => (
          <li key={key}>
            <ClassificationPill path={path} value={key}>
              {logoUrl && (
                <CatalogueImage src={logoUrl} alt="" width={48} height={28} className="rounded-xs object-contain" />
              )}
              {name}
            </ClassificationPill>
          </li>
        ))}
      </ul>
    </div>
  );
