import { useAccountingRouteId } from "../frame/useAccountingRouteId";
import { AccountingPartnerDetail } from "./AccountingPartnerDetail";
import { AccountingPartnersPage } from "./AccountingPartnersPage";

// One component for each route, so that a form begun for a customer never stays mounted under the suppliers.

export const CustomersPage = () => <AccountingPartnersPage partnerType="customer" />;
export const SuppliersPage = () => <AccountingPartnersPage partnerType="supplier" />;

export const CustomerPage = () => <AccountingPartnerDetail partnerId={useAccountingRouteId("partnerId", "client")} />;
export const SupplierPage = () => (
  <AccountingPartnerDetail partnerId={useAccountingRouteId("partnerId", "fournisseur")} />
);
