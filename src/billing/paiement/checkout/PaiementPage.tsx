/*
 * Reads the address and hands it to the checkout, or shows a failure without retry or back if its
 * return path is unusable. Keying the checkout by address gives another link a fresh component,
 * with no state carried over.
 */
import { BillingFrame } from "@/billing/BillingFrame";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { CheckoutFailure } from "./CheckoutFailure";
import { readReturnPath } from "./checkoutAddress";
import { PaiementCheckout } from "./PaiementCheckout";

/** Turns a signed checkout link into a purchase. */
const PaiementPage = () => {
  const address = useWorkspaceSearchParams();
  const returnPath = readReturnPath(address);
  return (
    <BillingFrame title="Paiement">
      {returnPath instanceof Error ? (
        <CheckoutFailure error={returnPath} />
      ) : (
        <PaiementCheckout key={address.toString()} address={address} returnPath={returnPath} />
      )}
    </BillingFrame>
  );
};

export default PaiementPage;
