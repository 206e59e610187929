import { Popover } from "radix-ui";
import type { RefObject } from "react";
import { useModules } from "@/core/workspace/contextModules";
import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import { HeaderPopover } from "@/ui/menu/HeaderPopover";
import { InstallLinkAnchor } from "@/workspace/modules/install/InstallLinkAnchor";
import { useInstallLinks } from "@/workspace/modules/install/useInstallLinks";
import { ModuleLogo } from "@/workspace/modules/ModuleLogo";
import { launcherGroups } from "./launcherGroups";
import { moduleLandingHref } from "./moduleLandingHref";
import { NoApplications } from "./NoApplications";

const cardLook = "flex items-start gap-3 rounded-control p-2 hover:bg-accent-soft";
const sectionTitleLook = "px-2 pb-1 text-sm font-semibold uppercase tracking-wide text-muted";

/** All applications of the platform, by what they are for, and what can be installed beside them. */
const Applications = ({ onChoose }: { onChoose: () => void }) => {
  const { catalogModules } = useModules();
  const installLinks = useInstallLinks();
  return (
    <section id="header-applications-panel" aria-label="Applications Brevantil" className="flex flex-col gap-4 p-4">
      <header className="px-2">
        <h2 className="text-lg font-semibold">Applications Brevantil</h2>
        <p className="text-muted">Choisissez l’application adaptée à votre besoin.</p>
      </header>
      {catalogModules.length === 0 && <NoApplications />}
      <div className="columns-3 gap-4 *:mb-2 *:break-inside-avoid">
        {launcherGroups(catalogModules).map(({ key, label, modules }) => (
          <section key={key} aria-label={label}>
            <h3 className={sectionTitleLook}>{label}</h3>
            {modules.map(({ codeModule, nomModule, descriptionModule, maintenance }) => (
              <CrossHostLink
                key={codeModule}
                href={moduleLandingHref(codeModule)}
                onClick={onChoose}
                className={cardLook}
              >
                <ModuleLogo moduleKey={codeModule} size={30} />
                <span>
                  <strong className="font-semibold">{nomModule}</strong>
                  {maintenance && <small className="block text-sm text-warning">En maintenance</small>}
                  <small className="block text-sm text-muted">{descriptionModule}</small>
                </span>
              </CrossHostLink>
            ))}
          </section>
        ))}
      </div>
      <section aria-label="À installer sur vos appareils" className="border-t border-line pt-4">
        <h3 className={sectionTitleLook}>À installer sur vos appareils</h3>
        <div className="grid grid-cols-3 gap-4">
          {installLinks.map((item) => (
            <InstallLinkAnchor key={item.href} item={item} onClick={onChoose} className={cardLook}>
              <img src={item.iconSrc} alt="" width={30} height={30} className="size-7.5 shrink-0" />
              <span>
                <strong className="font-semibold">{item.label}</strong>
                <small className="block text-sm text-muted">{item.description}</small>
              </span>
            </InstallLinkAnchor>
          ))}
        </div>
      </section>
    </section>
  );
};

type ApplicationsPanelProps = { button: RefObject<HTMLButtonElement | null>; onClose: () => void };

/** The panel under the button that opens it, which stands in the header before this code is there. */
const ApplicationsPanel = ({ button, onClose }: ApplicationsPanelProps) => (
  <Popover.Root open onOpenChange={onClose}>
    <Popover.Anchor virtualRef={button as RefObject<HTMLButtonElement>} />
    <HeaderPopover
      align="start"
      aria-label="Applications"
      className="w-240"
      // A press on the button closes the panel by itself; closing here as well would open it again.
      onInteractOutside={(event) => {
        if (event.target instanceof Node && button.current?.contains(event.target)) event.preventDefault();
      }}
      onCloseAutoFocus={() => {
        if (document.activeElement === document.body) button.current?.focus();
      }}
    >
      <Applications onChoose={onClose} />
    </HeaderPopover>
  </Popover.Root>
);

export default ApplicationsPanel;
