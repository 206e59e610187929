/*
 * Edits the single string `contractType` through two controls. A listed category is stored as it
 * is, while a contract named by hand is stored behind `otherContractPrefix`, so the prefix alone
 * tells the two cases apart. The select can write either form, and the text input, shown for the
 * second one, rewrites what follows the prefix.
 */
import { useState } from "react";
import { Field } from "@/ui/form/Field";
import { Input } from "@/ui/inputs/Input";
import { Select } from "@/ui/inputs/Select";
import { otherContractPrefix, rhContractTypes } from "../records/offer";
import type { OfferFieldsProps } from "./RhOfferForm";

/**
 * "Autre" is a choice of the select, not a value for the form: `onChange` swaps it for
 * `lastOther`.
 */
const options = [...rhContractTypes, "Autre"].map((type) => ({ value: type, label: type }));

/** One of the categories, or "Autre" with the name of the contract. */
export const RhContractTypeField = ({ form }: Pick<OfferFieldsProps, "form">) => (
  <Field form={form} name="contractType">
    {(field) => <ContractTypeInput {...field} />}
  </Field>
);

type ContractTypeInputProps = { value: string; error?: string; onChange: (value: string) => void };

const ContractTypeInput = ({ value, error, onChange }: ContractTypeInputProps) => {
  const isOther = value.startsWith(otherContractPrefix);
  // Only meaningful while `isOther` holds; for a listed category the slice cuts into the
  // category's own name.
  const otherName = value.slice(otherContractPrefix.length);
  // Comes back when "Autre" is chosen again.
  const [lastOther, setLastOther] = useState(isOther ? value : otherContractPrefix);
  return (
    <>
      <Select
        mode="label"
        label="Contrat proposé"
        labelInfo="Sélectionnez la catégorie correspondant à la relation proposée. Le stage et la prestation de services ne constituent pas nécessairement des contrats de travail."
        placeholder="Sélectionnez un contrat"
        options={options}
        required
        value={isOther ? "Autre" : value}
        error={isOther ? undefined : error}
        onChange={(type) => onChange(type === "Autre" ? lastOther : type)}
      />
      {isOther && (
        <Input
          mode="label"
          label="Précisez le contrat"
          labelInfo="Indiquez le nom exact de la convention ou du contrat non présent dans la liste."
          placeholder="Ex. : Convention spécifique"
          maxLength={192}
          required
          value={otherName}
          error={error}
          onChange={({ target }) => {
            // The full value is remembered along with the prefix, ready to be stored again as it
            // is. Clearing the text leaves the bare prefix, so `isOther` stays true and the input
            // stays on screen.
            setLastOther(otherContractPrefix + target.value);
            onChange(otherContractPrefix + target.value);
          }}
        />
      )}
    </>
  );
};
