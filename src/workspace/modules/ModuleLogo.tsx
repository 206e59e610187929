import { Image } from "@/core/navigation/Image";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { getModuleLogoSrc } from "./moduleLogos";

/** A module's logo, `size` pixels wide and high. Its name always stands beside it. */
export const ModuleLogo = ({ moduleKey, size }: { moduleKey: ModuleKey; size: number }) => (
  <Image src={getModuleLogoSrc(moduleKey)} alt="" width={size} height={size} loading="lazy" className="shrink-0" />
);
