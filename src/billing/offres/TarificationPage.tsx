import { canonicalOrigin } from "@/core/navigation/hosts/tenantDomain";
import { planCodes } from "@/core/records/espace";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { BillingFrame } from "../BillingFrame";
import { OfferComparison } from "./OfferComparison";
import { TarifsPlans } from "./TarifsPlans";

const description = "Consultez les abonnements et offres Brevantil.";

const TarificationPage = () => {
  const espace = useEspaceActive().contexte?.espace;
  return (
    <BillingFrame title="Tarification">
      <meta name="description" content={description} />
      <link rel="canonical" href={new URL("/tarification", canonicalOrigin()).href} />
      <header>
        <h1 className="font-semibold text-xl sm:text-2xl">Tarification</h1>
        <p className="text-muted">{description}</p>
        {espace && (
          <p className="wrap-anywhere">
            Espace : <strong className="font-semibold">{espace.nom}</strong>
          </p>
        )}
      </header>
      <TarifsPlans codeAbonnements={planCodes} />
      <OfferComparison />
    </BillingFrame>
  );
};

export default TarificationPage;
