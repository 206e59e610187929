import { useState } from "react";
import type { ConsumerModule } from "@/core/records/consumerModules";
import { Button } from "@/ui/buttons/Button";
import type { ActionOptions } from "@/ui/data/useAction";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import type { PartnerType } from "../references/records/partner";
import { PartnerIdentity } from "./PartnerIdentity";
import { type PartnerTab, PartnerTabs } from "./PartnerTabs";
import {
  defaultPartnerFormValues,
  type PartnerFormValues,
  type PartnerSchemaForm,
  partnerFormSchema,
} from "./partnerFormValues";
import { partnerTypeLabels } from "./records/partnerLabels";

/** The options of the form’s write, besides its own props. */
type PartnerWrite<Result> = Omit<ActionOptions<[PartnerFormValues], Result>, "keyOf">;

type FormulairePartenaireProps<Result> = PartnerWrite<Result> & {
  consumerModule: ConsumerModule;
  /** Laid over the defaults. A new object resets the form: keep it in state or memoize it. */
  initialValues?: Partial<PartnerFormValues>;
  busy?: boolean;
  loading?: boolean;
  /** Lets a button outside the form submit it. */
  formId?: string;
  hideActions?: boolean;
  onCancel?: () => void;
  /**
   * Gets the UUID under which a creation is sent. It rejects when nothing was saved: the error shows as a toast, and
   * under the fields that it names.
   */
  onSubmit: (values: PartnerFormValues, creationId: string) => Result | Promise<Result>;
  /** For the change of a partner: reads it again before each save, so that what others changed stays. */
  latest?: () => Promise<PartnerFormValues>;
  /** The members who can be in charge. Without them the CRM asks for a user id. */
  assigneeOptions?: readonly SelectOption[];
};

const notesPlaceholders: Record<PartnerType, string> = {
  client: "Préférences client, historique, conditions particulières...",
  prospect: "Besoin détecté, niveau d’intérêt, prochaine relance...",
  fournisseur: "Conditions fournisseur, délais, références d’achat...",
  partenaire: "Accords, périmètre de partenariat, contacts clés...",
};

/** A dialog is a card already: inside one, the sections are only ruled off. */
const sectionLook =
  "card in-[.modal]:rounded-none in-[.modal]:border-0 in-[.modal]:p-0 in-[.modal]:not-first:border-t in-[.modal]:not-first:pt-3";

/** Creates or edits a partner. For the CRM it adds the status, the member in charge and the notes. */
export const FormulairePartenaire = <Result,>(props: FormulairePartenaireProps<Result>) => {
  const { initialValues } = props;
  const [start, setStart] = useState({ initialValues, count: 0 });
  if (start.initialValues !== initialValues) setStart({ initialValues, count: start.count + 1 });
  // Held here, so that the open tab outlives a reset.
  const [tab, setTab] = useState<PartnerTab>("contact");
  return <PartnerForm key={start.count} {...props} tab={tab} onTabChange={setTab} />;
};

const PartnerForm = <Result,>({
  consumerModule,
  initialValues,
  busy = false,
  loading = false,
  formId,
  hideActions = false,
  onCancel,
  onSubmit,
  latest,
  assigneeOptions,
  tab,
  onTabChange,
  ...options
}: FormulairePartenaireProps<Result> & { tab: PartnerTab; onTabChange: (tab: PartnerTab) => void }) => {
  const isCrm = consumerModule === "crm";
  const form: PartnerSchemaForm = useSchemaForm(
    partnerFormSchema,
    { ...defaultPartnerFormValues, ...initialValues },
    {
      ...options,
      latest,
      submit: async (values, creationId) => onSubmit(values, creationId),
    },
  );
  const type = useFormValue(form, "type");
  if (!Object.hasOwn(partnerTypeLabels, type)) throw new Error("partner_type_invalid");
  const isSaving = busy || form.isSending;

  return (
    <>
      {loading && <LoadingBubble label="Chargement du tiers" />}
      <Form
        id={formId}
        form={{ ...form, isSending: busy || form.isSending, submit: busy || loading ? async () => {} : form.submit }}
        className="@container flex flex-col gap-4"
      >
        <section className={sectionLook}>
          <PartnerIdentity form={form} type={type} isCrm={isCrm} isLoading={loading} />
        </section>
        <section className={sectionLook}>
          <PartnerTabs {...{ form, type, isCrm, assigneeOptions, tab, onTabChange }} />
        </section>
        {isCrm && (
          <section className={sectionLook}>
            <h2 className="mb-2 font-semibold text-lg">Notes internes</h2>
            <TextAreaField form={form} name="notes" label="Notes" placeholder={notesPlaceholders[type]} />
          </section>
        )}
        {!hideActions && (
          <div className="flex flex-wrap justify-end gap-2 max-sm:*:grow">
            {onCancel && (
              <Button
                onClick={() => {
                  form.giveUp();
                  onCancel();
                }}
              >
                Annuler
              </Button>
            )}
            <SavePartnerButton busy={isSaving} disabled={loading} />
          </div>
        )}
      </Form>
    </>
  );
};

export const SavePartnerButton = (props: { busy: boolean; disabled?: boolean; form?: string }) => (
  <Button type="submit" look="main" {...props}>
    {props.busy ? "Enregistrement…" : "Enregistrer le contact"}
  </Button>
);
