import type { PublicModuleRecord } from "@/core/records/publicModules";

const { compare } = new Intl.Collator("fr", { sensitivity: "base" });

/** As a French reader looks for them: capitals and accents make no difference. */
export const sortModulesByName = <Module extends Pick<PublicModuleRecord, "nomModule">>(modules: readonly Module[]) =>
  [...modules].sort((one, other) => compare(one.nomModule, other.nomModule));
