import { useEffect } from "react";
import { Field } from "@/ui/form/Field";
import { PhoneField } from "@/ui/form/PhoneField";
import { TextField } from "@/ui/form/TextField";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import { typeInNextField } from "@/ui/inputs/frame/typeInNextField";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { Select } from "@/ui/inputs/Select";
import { Menu } from "@/ui/menu/Menu";
import type { PartnerType } from "../references/records/partner";
import type { PartnerSchemaForm } from "./partnerFormValues";
import { fiscalPositionLabels, paymentTermLabels } from "./records/partnerLabels";

export type PartnerTab = "contact" | "sales" | "invoice";

type TabProps = {
  form: PartnerSchemaForm;
  type: PartnerType;
  assigneeOptions?: readonly SelectOption[];
};
type PartnerTabsProps = TabProps & { isCrm: boolean; tab: PartnerTab; onTabChange: (tab: PartnerTab) => void };

const listTabs = (type: PartnerType, isCrm: boolean) => {
  const tabs: { key: PartnerTab; label: string }[] = [{ key: "contact", label: "Contact" }];
  if (isCrm && type === "client") tabs.push({ key: "sales", label: "Ventes" });
  if (isCrm && type === "prospect") tabs.push({ key: "sales", label: "Qualification" });
  if (type === "client") tabs.push({ key: "invoice", label: "Facturation" });
  if (type === "fournisseur") tabs.push({ key: "invoice", label: "Règlement" });
  return tabs;
};

export const PartnerTabs = ({ isCrm, tab, onTabChange, ...tabProps }: PartnerTabsProps) => {
  const tabs = listTabs(tabProps.type, isCrm);
  const isOffered = tabs.some(({ key }) => key === tab);
  useEffect(() => {
    if (!isOffered) onTabChange("contact");
  }, [isOffered, onTabChange]);

  return (
    <>
      <div {...typeInNextField}>
        <Menu
          embedded
          position="gauche"
          tabs={tabs.map(({ key, label }) => ({ key, label, active: key === tab, onClick: () => onTabChange(key) }))}
        />
      </div>
      {tabs.map(({ key }) => {
        const TabFields = tabFields[key];
        return (
          <div
            key={key}
            hidden={key !== tab}
            // A refusal opens the tab that holds its field.
            onInvalid={() => onTabChange(key)}
            className="mt-3 grid @xl:grid-cols-2 grid-cols-1 gap-x-4 gap-y-3"
          >
            <TabFields {...tabProps} />
          </div>
        );
      })}
    </>
  );
};

const ContactFields = ({ form, type }: TabProps) => (
  <>
    <TextField form={form} name="email" type="email" label="Email" placeholder="contact@exemple.com" />
    <PhoneField
      form={form}
      name="telephone"
      label={`Téléphone ${type}`}
      placeholder={`Entrez le contact ${type}`}
      defaultCountry="mg"
    />
    <TextField
      form={form}
      name="fonction"
      label="Poste / Fonction"
      placeholder="Ex : Directeur, Responsable achat..."
    />
    <TextField
      form={form}
      name="siteWeb"
      label="Site web"
      placeholder="https://..."
      inputMode="url"
      spellCheck={false}
    />
    <div className="col-span-full">
      <TextField form={form} name="address" label="Adresse" placeholder="Adresse complète" />
    </div>
    <TextField form={form} name="ville" label="Ville" placeholder="Ville" />
    <TextField form={form} name="pays" label="Pays" placeholder="Pays" />
  </>
);

const AssigneeField = ({ form, assigneeOptions }: TabProps) =>
  assigneeOptions ? (
    <Field form={form} name="assignedTo">
      {(field) => (
        <Select
          mode="label"
          label="Responsable"
          options={[{ value: "", label: "Non affecté" }, ...assigneeOptions]}
          {...field}
        />
      )}
    </Field>
  ) : (
    <TextField
      form={form}
      name="assignedTo"
      label="Identifiant utilisateur du responsable"
      placeholder="Exemple : 42"
      inputMode="numeric"
    />
  );

const supplierTexts = {
  address: "Adresse de règlement",
  addressHint: "Adresse utilisée pour les règlements",
  email: "Email fournisseur",
  terms: "Conditions de règlement",
};
const customerTexts = {
  address: "Adresse de facturation",
  addressHint: "Adresse où envoyer les factures",
  email: "Email de facturation",
  terms: "Conditions de paiement",
};

const InvoiceFields = ({ form, type }: TabProps) => {
  const texts = type === "fournisseur" ? supplierTexts : customerTexts;
  const select = { mode: "label", placeholder: "Sélectionner" } as const;
  return (
    <>
      <TextField form={form} name="identifiantFiscal" label="NIF / Tax ID" placeholder="NIF ou identifiant fiscal" />
      <Field form={form} name="positionFiscale">
        {(field) => (
          <Select label="Position fiscale" options={toOptions(fiscalPositionLabels)} {...select} {...field} />
        )}
      </Field>
      <TextField form={form} name="adresseFacturation" label={texts.address} placeholder={texts.addressHint} />
      <TextField
        form={form}
        name="emailFacturation"
        type="email"
        label={texts.email}
        placeholder="facturation@exemple.com"
      />
      <Field form={form} name="conditionsPaiement">
        {(field) => <Select label={texts.terms} options={toOptions(paymentTermLabels)} {...select} {...field} />}
      </Field>
      {type === "client" && <TextField form={form} name="adresseLivraison" label="Adresse de livraison" />}
    </>
  );
};

const tabFields = { contact: ContactFields, sales: AssigneeField, invoice: InvoiceFields };
