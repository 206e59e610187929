import { PackageX } from "lucide-react";
import type { ReactNode } from "react";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { PageHeader } from "@/ui/page/header/PageHeader";

type ProductsUnavailableProps = { titre?: string; text?: string; action?: ReactNode };

/** In place of a products' page that has nothing to show to this member. */
export const ProductsUnavailable = ({
  titre = "Produits indisponibles",
  text = "Aucun module de cet espace ne donne accès au référentiel des produits.",
  action,
}: ProductsUnavailableProps) => (
  <PageHeader titre="Produits">
    <EmptyState icon={PackageX} titre={titre} text={text} action={action} />
  </PageHeader>
);
