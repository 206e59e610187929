/*
 * Collects where the job is based and what type of employment it is. Choosing a site also fills in
 * the city and the country, which have no field of their own here.
 */
import { Field } from "@/ui/form/Field";
import { SelectField } from "@/ui/form/SelectField";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { EspaceLieuSelect } from "@/workspace/widgets/EspaceLieuSelect";
import { rhEmploymentTypeLabels } from "../records/offer";
import type { OfferFieldsProps } from "./RhOfferForm";

const employmentTypes = toOptions(rhEmploymentTypeLabels);

export const RhOfferWorkplaceFields = ({ form }: Pick<OfferFieldsProps, "form">) => (
  <>
    <Field form={form} name="lieuId">
      {(field) => (
        <EspaceLieuSelect
          label="Site physique du poste"
          {...field}
          onLieuChange={(lieu) => {
            // Both values follow the site each time it changes. When the site is cleared, `lieu`
            // is missing and both become null, so no city outlives its site.
            form.setValue("city", lieu?.ville ?? null);
            form.setValue("countryCode", lieu?.paysCode ?? null);
          }}
        />
      )}
    </Field>
    <SelectField
      form={form}
      name="employmentType"
      label="Type d’emploi proposé"
      labelInfo="Précisez le rythme ou la nature du poste. Ce renseignement est nécessaire pour publier l’offre."
      labelAction={<span className="text-muted">Nécessaire pour publier</span>}
      placeholder="Sélectionnez le type d’emploi"
      options={employmentTypes}
    />
  </>
);
