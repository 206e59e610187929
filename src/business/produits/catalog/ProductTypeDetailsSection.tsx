import { Checkbox } from "@/ui/inputs/Checkbox";
import { NumberInput } from "@/ui/inputs/NumberInput";
import { Select } from "@/ui/inputs/Select";
import { TextArea } from "@/ui/inputs/TextArea";
import { type ArticleTypeDetails, defaultArticleTypeDetails } from "../../references/records/articleCatalog";
import type { ProductCatalogSectionProps } from "./sectionProps";

const notes = {
  stockable:
    "Caractéristiques d’un article physique réutilisable. Les quantités, emplacements, réservations et mouvements restent gérés par Inventaire.",
  consumable:
    "Article consommé dans l’activité, éventuellement suivi en quantité. Le réapprovisionnement et les stocks sont propres à Inventaire.",
  service:
    "Une prestation ne possède ni quantité physique ni dépôt. Ses tarifs commerciaux sont communs à tous les modules.",
};

export const ProductTypeDetailsSection = ({
  value,
  onChange,
  productType,
}: Omit<ProductCatalogSectionProps, "consumerModule">) => {
  const details = value.typeDetails?.type === productType ? value.typeDetails : defaultArticleTypeDetails(productType);
  const change = (typeDetails: ArticleTypeDetails) => onChange({ ...value, typeDetails });
  return (
    <div className="grid gap-3 sm:grid-cols-2">
      <p className="col-span-full text-muted text-sm">{notes[productType]}</p>
      {details.type === "stockable" && <StockableFields details={details} onChange={change} />}
      {details.type === "consumable" && <ConsumableFields details={details} onChange={change} />}
      {details.type === "service" && <ServiceFields details={details} onChange={change} />}
    </div>
  );
};

type FieldsProps<Type> = {
  details: Extract<ArticleTypeDetails, { type: Type }>;
  onChange: (details: ArticleTypeDetails) => void;
};

const StockableFields = ({ details, onChange }: FieldsProps<"stockable">) => (
  <>
    <Choice
      label="Traçabilité"
      options={[
        { value: "none", label: "Aucune" },
        { value: "serial", label: "Par numéro de série" },
        { value: "lot", label: "Par lot" },
      ]}
      value={details.trackingMode}
      onChange={(trackingMode) => onChange({ ...details, trackingMode })}
    />
    <NumberInput
      label="Garantie (mois, facultatif)"
      value={details.warrantyMonths}
      onChange={(warrantyMonths) => onChange({ ...details, warrantyMonths })}
    />
  </>
);

const ConsumableFields = ({ details, onChange }: FieldsProps<"consumable">) => (
  <>
    <div className="col-span-full">
      <Checkbox
        label="Suivi par lot nécessaire"
        value={details.lotTracking}
        onChange={(lotTracking) => onChange({ ...details, lotTracking })}
      />
    </div>
    <NumberInput
      label="Durée de conservation (jours, facultatif)"
      value={details.shelfLifeDays}
      onChange={(shelfLifeDays) => onChange({ ...details, shelfLifeDays })}
    />
  </>
);

const ServiceFields = ({ details, onChange }: FieldsProps<"service">) => (
  <>
    <Choice
      label="Mode de facturation"
      options={[
        { value: "flat", label: "Forfait" },
        { value: "hour", label: "À l’heure" },
        { value: "day", label: "À la journée" },
        { value: "session", label: "Par intervention" },
      ]}
      value={details.billingMode}
      onChange={(billingMode) => onChange({ ...details, billingMode })}
    />
    <NumberInput
      label="Durée estimée (minutes, facultatif)"
      value={details.durationMinutes}
      onChange={(durationMinutes) => onChange({ ...details, durationMinutes })}
    />
    <Choice
      label="Mode de réalisation"
      options={[
        { value: "onsite", label: "Sur site" },
        { value: "remote", label: "À distance" },
        { value: "hybrid", label: "Sur site ou à distance" },
      ]}
      value={details.deliveryMode}
      onChange={(deliveryMode) => onChange({ ...details, deliveryMode })}
    />
    <div className="col-span-full">
      <TextArea
        mode="label"
        label="Périmètre de la prestation"
        rows={3}
        value={details.scope}
        onChange={(scope) => onChange({ ...details, scope: scope.trim() ? scope : null })}
      />
    </div>
  </>
);

type ChoiceProps<Value> = {
  label: string;
  options: { value: NoInfer<Value>; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
};

const Choice = <Value extends string>({ onChange, ...select }: ChoiceProps<Value>) => (
  <Select
    mode="label"
    {...select}
    onChange={(text) => onChange(select.options.find(({ value }) => value === text)?.value ?? select.value)}
  />
);
