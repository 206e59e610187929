import type { PropsWithChildren } from "react";
import { AdminGuard } from "@/ui/page/guards/AdminGuard";
import { PageTitleScope } from "@/ui/page/header/PageTitleScope";

/** The pages under /espace/comptabilite/settings, for those who may change the settings. */
const AccountingSettingsLayout = ({ children }: PropsWithChildren) => (
  <PageTitleScope title="Paramètres">
    <AdminGuard>{children}</AdminGuard>
  </PageTitleScope>
);

export default AccountingSettingsLayout;
