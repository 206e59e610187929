import type { PropsWithChildren } from "react";
import { ModuleAvailabilityGuard } from "@/workspace/modules/ModuleAvailabilityGuard";

const AccountMediathequesLayout = ({ children }: PropsWithChildren) => (
  <ModuleAvailabilityGuard moduleKey="mediatheques">{children}</ModuleAvailabilityGuard>
);

export default AccountMediathequesLayout;
