/*
 * Shows one module as a list item that is a link as a whole, leading to the module's details. It
 * has to stand in a list, and its `h4` expects an `h3` above it, as in `HomeApplications`.
 */
import { Link } from "@/core/navigation/Link";
import type { PublicModuleRecord } from "@/core/records/publicModules";
import { ModuleLogo } from "@/workspace/modules/ModuleLogo";

export const HomeModuleCard = ({ module }: { module: PublicModuleRecord }) => {
  // Maintenance only adds a notice; the card still leads to the details.
  const { codeModule, nomModule, descriptionModule, maintenance } = module;
  return (
    <li className="home-module-card">
      <Link
        href={`/modules/${codeModule}/details`}
        className="card flex h-full items-start gap-3 hover:border-accent min-[521px]:flex-col"
      >
        <ModuleLogo moduleKey={codeModule} size={48} />
        <div>
          <h4 className="font-semibold">{nomModule}</h4>
          <p className="mt-1 text-muted">{descriptionModule}</p>
          {maintenance && <p className="mt-2 font-semibold text-sm text-warning">En maintenance</p>}
        </div>
      </Link>
    </li>
  );
};
