import { PackageX } from "lucide-react";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";

type ProductsUnavailableProps = { titre?: string; text?: string };

/** In place of a products' page that has nothing to show to this member. */
export const ProductsUnavailable = ({
  titre = "Produits indisponibles",
  text = "Aucun module de cet espace ne donne accès au référentiel des produits.",
}: ProductsUnavailableProps) => (
  <PageHeader titre="Produits">
    <EmptyState icon={PackageX} titre={titre} text={text} />
  </PageHeader>
);
