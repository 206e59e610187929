import type { ModuleKey } from "@/core/records/moduleKeys";
import { useEntitlements } from "@/core/workspace/contextEntitlements";

/** Names the module of an operation; null is the workspace itself. */
export const useModuleName = () => {
  const { modules } = useEntitlements();
  return (code: ModuleKey | null) =>
    code === null ? "Espace" : (modules.find(({ codeModule }) => codeModule === code)?.nomModule ?? code);
};
