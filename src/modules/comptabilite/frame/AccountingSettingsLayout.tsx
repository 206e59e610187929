import type { PropsWithChildren } from "react";
import { PageTitleScope } from "@/ui/page/header/PageTitleScope";

/** The pages under /espace/comptabilite/settings. */
const AccountingSettingsLayout = ({ children }: PropsWithChildren) => (
  <PageTitleScope title="Paramètres">{children}</PageTitleScope>
);

export default AccountingSettingsLayout;
