import { CrossHostLink } from "@/ui/buttons/CrossHostLink";
import type { ModuleHeader } from "@/ui/page/header/ModuleHeaderProvider";
import { Logo } from "@/ui/page/Logo";
import { ModuleLogo } from "@/workspace/modules/ModuleLogo";

const look = "flex h-12 shrink-0 items-center gap-3 rounded-control";

/** Where one is: in Brevantil, or in the module whose public pages are shown. */
export const HeaderIdentity = ({ module }: { module: ModuleHeader | null }) =>
  module ? (
    <CrossHostLink href="/comptes/espaces" className={`header-module-identity ${look}`}>
      <ModuleLogo moduleKey={module.moduleKey} size={44} />
      <strong className="text-lg font-semibold">{module.titre}</strong>
    </CrossHostLink>
  ) : (
    <CrossHostLink href="/" className={look}>
      <Logo className="h-12 max-md:hidden" />
      <img src="/icons/icon.svg" alt="Brevantil" className="size-10 md:hidden" />
    </CrossHostLink>
  );
