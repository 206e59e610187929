/*
 * Two pricing pages for credits, drawn by one component that picks its texts and its choice of
 * offers by `type`. The way back and the return from a payment both lead to the billing page.
 */
import { PageRefusedError } from "@/core/navigation/routes/routeErrors";
import { useMay } from "@/core/workspace/useMay";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { TarifsPlans } from "../offres/TarifsPlans";

const billingPath = "/espace/facturation-credits";

/**
 * `offers` is spread into `TarifsPlans`: TASMIO names its exact codes, while AI takes a prefix.
 */
const pages = {
  tasmio: {
    titre: "Tarif des crédits TASMIO",
    infos: "Choisissez des crédits de téléchargement TASMIO pour cet espace.",
    offers: { codeAbonnements: ["cvCredit"] },
  },
  ia: {
    titre: "Tarifs des crédits IA",
    infos: "Choisissez un pack de crédits IA pour cet espace.",
    offers: { codeAbonnementPrefix: "ia" },
  },
};

const EspaceFacturationCreditTarifsPage = ({ type }: { type: keyof typeof pages }) => {
  const may = useMay();
  // Reading the credits is enough to see the prices; the actions need `espace.billing.manage` as
  // well.
  if (!may("espace.credits.read")) throw new PageRefusedError();

  const { titre, infos, offers } = pages[type];
  return (
    <PageHeader titre={titre} infos={infos} backHref={billingPath}>
      <TarifsPlans {...offers} showActions={may("espace.billing.manage")} paymentReturnPath={billingPath} />
    </PageHeader>
  );
};

export const IaTarifsPage = () => <EspaceFacturationCreditTarifsPage type="ia" />;
export const TasmioTarifsPage = () => <EspaceFacturationCreditTarifsPage type="tasmio" />;
