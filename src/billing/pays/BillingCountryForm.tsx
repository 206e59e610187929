/*
 * Shows a workspace's billing country request with its verdict, and the form that files or changes
 * it. One live query feeds both parts. When a request is saved, the server's answer is written
 * into that query's cache, so the verdict follows without another read, and the parent is told
 * through `onUpdated`.
 */
import { useQueryClient } from "@tanstack/react-query";
import { useMemo } from "react";
import { countryName } from "@/core/values/countryName";
import { Button } from "@/ui/buttons/Button";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { Form } from "@/ui/form/Form";
import { SelectField } from "@/ui/form/SelectField";
import { TextAreaField } from "@/ui/form/TextAreaField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { SectionHeader } from "@/ui/page/SectionHeader";
import {
  type BillingCountryRequest,
  type BillingCountryStatus,
  billingCountryInputSchema,
} from "../records/billingCountry";
import { billingCountryApi } from "./billingCountryApi";
import { countryOptions } from "./countryOptions";

type BillingCountryFormProps = { espaceId: number; onUpdated: () => void };

/**
 * The query and the write after a save must share this key, or the saved answer wouldn't reach the
 * screen.
 */
const statusKey = (espaceId: number) => ["billing", "country", espaceId];

/** Where a workspace asks for the price of its region, and reads the answer. */
export const BillingCountryForm = ({ espaceId, onUpdated }: BillingCountryFormProps) => {
  // `data` is undefined until the first answer. The form's `key` changes at that moment, which
  // mounts it anew with the stored values; later answers keep the key, so they don't remount it.
  const { data, error } = useLiveQuery(statusKey(espaceId), () => billingCountryApi.status(espaceId), {
    noCache: true,
  });
  return (
    <SectionHeader
      mode="card"
      titre="Pays de facturation"
      infos="Le tarif régional dépend de votre adresse et de vos justificatifs, pas de votre localisation actuelle. Sans vérification, le tarif international s’applique."
    >
      {data?.demande && <RequestStatus request={data.demande} />}
      <RequestForm key={data ? "loaded" : "loading"} espaceId={espaceId} status={data} onUpdated={onUpdated} />
      <InlineAlert error={error} fallback="Pays de facturation indisponible." />
    </SectionHeader>
  );
};

/**
 * Eligibility comes before the status: an eligible request shows as verified even while `pending`,
 * and an `approved` one that isn't eligible still shows that a verification is needed.
 */
const verdictOf = ({ eligible, statut }: BillingCountryRequest) => {
  if (eligible) return { label: "Pays vérifié", look: "bg-success-soft text-success" };
  if (statut === "rejected") return { label: "Vérification refusée", look: "bg-danger-soft text-danger" };
  return { label: "Vérification nécessaire", look: "bg-warning-soft text-warning" };
};

/**
 * The filter drops a missing reason, so that no dash is left hanging at the end of the line.
 */
const RequestStatus = ({ request }: { request: BillingCountryRequest }) => {
  const { label, look } = verdictOf(request);
  return (
    <p role="status" className={`wrap-anywhere rounded-control px-3 py-2 ${look}`}>
      {[label, countryName(request.codePays), request.motifDecision].filter(Boolean).join(" — ")}
    </p>
  );
};

/**
 * The country of an existing request wins over the suggested one; with neither, null leaves the
 * choice open. Both the first values and the re-read ones go through here, so they have the same
 * shape.
 */
const requestValues = (status?: BillingCountryStatus) => ({
  codePays: status?.demande?.codePays ?? status?.paysSuggere ?? null,
  adresseFacturation: status?.demande?.adresseFacturation ?? "",
});

const RequestForm = ({ espaceId, status, onUpdated }: BillingCountryFormProps & { status?: BillingCountryStatus }) => {
  const queryClient = useQueryClient();
  const storedCode = status?.demande?.codePays;
  // The stored code is passed on so that the select has an option for it, even when the list
  // wouldn't offer it. The memo avoids building and sorting the whole list at each render.
  const options = useMemo(() => countryOptions(storedCode), [storedCode]);
  const form = useSchemaForm(billingCountryInputSchema, requestValues(status), {
    submit: (input) => billingCountryApi.request(espaceId, input),
    latest: async () => requestValues(await billingCountryApi.status(espaceId)),
    failure: "Impossible d’enregistrer le pays.",
    reloadsIfLost: [["billing"]],
    onSuccess: (saved) => {
      queryClient.setQueryData(statusKey(espaceId), saved);
      onUpdated();
    },
  });

  // Locked until the status arrives: anything typed earlier would be lost when the form is mounted
  // again.
  const field = { form, required: true, disabled: !status };
  return (
    <Form form={form} className="grid items-start gap-3 @2xl:grid-cols-[1fr_2fr]">
      <SelectField {...field} name="codePays" label="Pays" placeholder="Sélectionner" options={options} />
      <TextAreaField {...field} name="adresseFacturation" label="Adresse de facturation" rows={2} />
      <Button type="submit" busy={form.isSending} disabled={!status} className="col-span-full @md:justify-self-end">
        Demander la vérification
      </Button>
    </Form>
  );
};
