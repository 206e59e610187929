import { useModules } from "@/core/workspace/contextModules";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { InstallLinkAnchor } from "@/workspace/modules/install/InstallLinkAnchor";
import { useInstallLinks } from "@/workspace/modules/install/useInstallLinks";
import { ModuleLogo } from "@/workspace/modules/ModuleLogo";
import { launcherGroups } from "../applications/launcherGroups";
import { moduleLandingHref } from "../applications/moduleLandingHref";
import { NoApplications } from "../applications/NoApplications";
import { burgerEntryLook } from "./burgerEntryLook";

const groupTitleLook = "px-3 pt-3 text-sm font-semibold text-muted";

/** The launcher of the platform's applications, among the links of the side panel. */
export const BurgerApplications = ({ onChoose }: { onChoose: () => void }) => {
  const { catalogModules } = useModules();
  const installLinks = useInstallLinks();
  return (
    <div id="mobile-applications-panel" className="ml-3 border-l border-line pl-2">
      {catalogModules.length === 0 && <NoApplications />}
      {launcherGroups(catalogModules).map(({ key, label, modules }) => (
        <section key={key} aria-label={label}>
          <h3 className={groupTitleLook}>{label}</h3>
          {modules.map(({ codeModule, nomModule, maintenance }) => (
            <CrossHostLink
              key={codeModule}
              href={moduleLandingHref(codeModule)}
              onClick={onChoose}
              className={burgerEntryLook}
            >
              <ModuleLogo moduleKey={codeModule} size={22} />
              {maintenance ? `${nomModule} · En maintenance` : nomModule}
            </CrossHostLink>
          ))}
        </section>
      ))}
      <section aria-label="À installer sur vos appareils">
        <h3 className={groupTitleLook}>À installer sur vos appareils</h3>
        {installLinks.map((item) => (
          <InstallLinkAnchor key={item.href} item={item} onClick={onChoose} className={burgerEntryLook}>
            <img src={item.iconSrc} alt="" width={22} height={22} className="size-5.5 shrink-0" />
            {item.label}
          </InstallLinkAnchor>
        ))}
      </section>
    </div>
  );
};
