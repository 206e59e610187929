import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { AmountField } from "@/ui/form/AmountField";
import { useFormValue } from "@/ui/form/Field";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import type { ProductForm } from "./fieldsProps";

export const ProductPriceFields = ({ form }: { form: ProductForm }) => {
  const isService = useFormValue(form, "productType") === "service";
  return (
    <div className="grid gap-3 sm:grid-cols-2">
      <AmountField
        form={form}
        name="salePrice"
        label={isService ? "Tarif de la prestation" : "Prix de vente"}
        whenEmpty={0}
      />
      <AmountField
        form={form}
        name="costPrice"
        label={isService ? "Coût de réalisation" : "Coût d’achat"}
        whenEmpty={0}
      />
      <MarginNote form={form} />
    </div>
  );
};

const MarginNote = ({ form }: { form: ProductForm }) => {
  const currency = useAccountingCurrency();
  const salePrice = useFormValue(form, "salePrice");
  const margin = salePrice - useFormValue(form, "costPrice");
  const rate = salePrice > 0 && ((margin / salePrice) * 100).toLocaleString("fr-FR", { maximumFractionDigits: 1 });
  return (
    <p className="col-span-full text-muted text-sm">
      Marge indicative :{" "}
      <strong className={`font-semibold ${margin < 0 ? "text-danger" : "text-ink"}`}>
        {formatAccountingAmount(margin, currency)}
      </strong>
      {rate && ` (${rate} % du prix de vente)`}. Les prix sont hors taxe : votre taxe de vente, créée en comptabilité,
      s’ajoute sur chaque document.
    </p>
  );
};
