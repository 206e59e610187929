import { catalogueDetailPath } from "../catalogueRoutes";
import { type CatalogueItem, referenceKey } from "../records/catalogue";
import { CanonicalCatalogueCard } from "./CanonicalCatalogueCard";

type HeldWorksProps = {
  works: readonly CatalogueItem[];
  /** The address of a work's page, by default the staff's. */
  pathOf?: typeof catalogueDetailPath;
};

/** The cards of works that the workspace holds, for a `WorkGrid` or a `WorkRow`. */
export const HeldWorks = ({ works, pathOf = catalogueDetailPath }: HeldWorksProps) =>
  works.map((work) => (
    <CanonicalCatalogueCard key={referenceKey(work)} item={work} availableInSpace href={pathOf(work)} />
  ));
