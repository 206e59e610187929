import type { DefaultValues, FieldValues } from "react-hook-form";
import type { GenericSchema } from "valibot";
import { type SchemaForm, useSchemaForm } from "@/ui/form/useSchemaForm";
import type { AssetDialogProps } from "./useAssetBundle";

type DialogWrite<Values, Output> = {
  /** Gets the schema’s output, the UUID of the creation, and the fields as they were typed. */
  submit: (output: Output, creationId: string, typed: Values) => Promise<unknown>;
  success: string;
  failure: string;
};

/** The form of a dialog that adds to an asset’s history. Only a successful save empties it. */
export const useAssetDialogForm = <Values extends FieldValues, Output>(
  { state, onClose }: AssetDialogProps,
  schema: GenericSchema<Values, Output>,
  defaults: NoInfer<DefaultValues<Values>>,
  { submit, success, failure }: NoInfer<DialogWrite<Values, Output>>,
) => {
  const form: SchemaForm<Values, Output> = useSchemaForm(schema, defaults, {
    ...state.writeOptions(success, failure),
    latest: undefined,
    submit: (output, creationId) => submit(output, creationId, form.getValues()),
    onSuccess: () => {
      form.reset();
      onClose();
    },
  });
  return form;
};
