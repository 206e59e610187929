import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import type { Lieu } from "@/core/records/lieu";
import { useMay } from "@/core/workspace/useMay";
import { SelectField } from "@/ui/form/SelectField";
import { typeInNextField } from "@/ui/inputs/frame/typeInNextField";
import { SetupLink } from "./SetupLink";

type PlaceFieldProps<Values extends FieldValues, Output> = Omit<
  ComponentProps<typeof SelectField<Values, Output>>,
  "options"
> & { lieux: readonly Pick<Lieu, "id" | "nom">[] };

/** Where an asset stands. A room is a place too: the way to add one stands under the choice. */
export const PlaceField = <Values extends FieldValues, Output>({
  lieux,
  ...props
}: PlaceFieldProps<Values, Output>) => {
  const may = useMay();
  return (
    <div className="flex flex-col gap-1">
      <SelectField {...props} options={lieux.map(({ id, nom }) => ({ value: id, label: nom }))} />
      {may("espace.profile.update") && (
        <p className="text-sm" {...typeInNextField}>
          <SetupLink href="/espace/lieux">Ajouter une salle ou un lieu</SetupLink>
        </p>
      )}
    </div>
  );
};
