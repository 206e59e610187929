import { ArrowLeft, Smartphone } from "lucide-react";
import type { ComponentProps } from "react";
import { Button } from "@/ui/buttons/Button";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { arePurchasesAllowed } from "../arePurchasesAllowed";
import { PapiCheckoutPanel } from "./PapiCheckoutPanel";

/** The payment form, or the notice that replaces it inside the Android shell. */
export const InAppPurchaseGate = (props: ComponentProps<typeof PapiCheckoutPanel>) =>
  arePurchasesAllowed() ? (
    <PapiCheckoutPanel {...props} />
  ) : (
    <>
      <h1 className="sr-only">Paiement</h1>
      <EmptyState
        icon={Smartphone}
        titre="Achat indisponible dans l’application"
        text="Vous pouvez continuer à utiliser vos abonnements et crédits existants."
        action={
          <Button icon={ArrowLeft} onClick={props.onClose}>
            Retour
          </Button>
        }
      />
    </>
  );
