import * as v from "valibot";
import { Button } from "@/ui/buttons/Button";
import { DetailList } from "@/ui/cards/DetailList";
import { Form } from "@/ui/form/Form";
import { TextField } from "@/ui/form/TextField";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { crmApi } from "../../crmApi";
import { type CrmPartner, crmQualificationInputSchema } from "../../records/contact";
import { revision, splitAtCommas } from "../../records/fields";
import { useSectionForm } from "./useSectionForm";

const { leadSource, tags } = crmQualificationInputSchema.entries;
const formSchema = v.object({ leadSource, tags: v.pipe(v.string(), v.transform(splitAtCommas), tags), revision });

const toValues = ({ leadSource, tags, revision }: CrmPartner) => ({
  leadSource: leadSource ?? "",
  tags: tags.join(", "),
  revision,
});

export const CrmQualificationSection = ({ contact, mayEdit }: { contact: CrmPartner; mayEdit: boolean }) => {
  const { form, isOpen, toggle } = useSectionForm(contact, formSchema, {
    toValues,
    submit: (input) => crmApi.updateQualification(contact.id, input),
    failure: "Impossible de modifier la qualification.",
  });

  return (
    <SectionHeader
      mode="card"
      titre="Qualification commerciale"
      infos="Origine du prospect et segments propres au CRM."
      action={mayEdit && <Button {...toggle} />}
    >
      {isOpen ? (
        <Form form={form}>
          <TextField
            form={form}
            name="leadSource"
            label="Origine du contact"
            placeholder="Site web, salon, recommandation…"
            maxLength={120}
          />
          <TextField
            form={form}
            name="tags"
            label="Tags (séparés par une virgule)"
            placeholder="VIP, informatique, maintenance"
          />
          <Button type="submit" look="main" busy={form.isSending} className="sm:self-end">
            {form.isSending ? "Enregistrement…" : "Enregistrer"}
          </Button>
        </Form>
      ) : (
        <DetailList
          details={[
            ["Origine", contact.leadSource ?? "Non renseignée"],
            ["Tags", contact.tags.join(", ") || "Aucun"],
          ]}
        />
      )}
    </SectionHeader>
  );
};
