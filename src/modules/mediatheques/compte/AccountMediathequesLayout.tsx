/*
 * Puts the account's library pages behind the availability guard of the `mediatheques` module,
 * which receives them as children.
 */
import type { PropsWithChildren } from "react";
import { ModuleAvailabilityGuard } from "@/workspace/modules/guards/ModuleAvailabilityGuard";

const AccountMediathequesLayout = ({ children }: PropsWithChildren) => (
  <ModuleAvailabilityGuard moduleKey="mediatheques">{children}</ModuleAvailabilityGuard>
);

export default AccountMediathequesLayout;
