import { Inbox, Lock } from "lucide-react";
import { useState } from "react";
import { apiUrl } from "@/core/api/transport/apiUrl";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { formatNumber } from "@/ui/format";
import { Input } from "@/ui/inputs/Input";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { crmApi } from "../crmApi";
import { type CrmCaptureForm, crmCaptureFormInputSchema } from "../records/capture";
import { NewCaptureForm } from "./NewCaptureForm";

const CrmCaptureFormsPage = () => {
  const may = useMay();
  return (
    <PageHeader
      titre="Formulaires de prospection"
      infos="Recevez des prospects avec attribution automatique, sans dépendre d’un autre module."
    >
      {may("crm.settings.manage") ? (
        <CaptureForms />
      ) : (
        <EmptyState isAllowed={false} icon={Lock} titre="Accès refusé" text="Configuration non autorisée." />
      )}
    </PageHeader>
  );
};

const newForm = { name: "", assignment: "round_robin", fixedAssigneeId: null } as const;

const columns: FtTableColumn<CrmCaptureForm>[] = [
  { key: "name", header: "Formulaire", render: ({ name }) => name },
  {
    key: "submitted",
    header: "Demandes reçues",
    isNumber: true,
    isKeyFigure: false,
    render: ({ submitted }) => formatNumber(submitted),
  },
  {
    key: "active",
    header: "État",
    label: "",
    render: ({ active }) => (
      <StatusBadge tone={active ? "good" : "neutral"}>{active ? "Actif" : "Désactivé"}</StatusBadge>
    ),
  },
];

const CaptureForms = () => {
  const forms = useEspaceQuery(["crm", "captureForms"], crmApi.captureForms);

  const [token, setToken] = useState<string | null>(null);
  const toggle = useAction(({ id, active }: CrmCaptureForm) => crmApi.setCaptureFormActive(id, !active), {
    failure: "Modification impossible.",
    inlineError: true,
    invalidates: [["crm"]],
  });
  const form = useSchemaForm(crmCaptureFormInputSchema, newForm, {
    latest: undefined,
    submit: (input, creationId) => {
      toggle.clearError();
      return crmApi.createCaptureForm(input, creationId);
    },
    failure: "Création impossible.",
    invalidates: [["crm"]],
    onSuccess: ({ token }): void => {
      setToken(token);
      form.reset(newForm);
    },
  });
  const isBusy = form.isPending || toggle.isPending;

  const toggleColumn: FtTableColumn<CrmCaptureForm> = {
    key: "action",
    header: "Action",
    render: (row) => (
      <Button look="quiet" disabled={isBusy} onClick={() => toggle.run(row)}>
        {row.active ? "Désactiver" : "Réactiver"}
      </Button>
    ),
  };
  return (
    <div className="@container flex flex-col gap-4">
      <InlineAlert error={toggle.error} />
      <NewCaptureForm form={form} disabled={toggle.isPending} />
      {token && <AddressPanel token={token} />}
      <QueryView
        query={forms}
        loading="Chargement des formulaires"
        errorTitle="Formulaires indisponibles"
        empty={<EmptyState icon={Inbox} titre="Aucun formulaire" text="Créez un formulaire à placer sur votre site." />}
      >
        {(rows) => <FtTable rows={rows} columns={[...columns, toggleColumn]} getRowKey={({ id }) => id} />}
      </QueryView>
    </div>
  );
};

const AddressPanel = ({ token }: { token: string }) => (
  <SectionHeader
    mode="card"
    titre="URL de votre formulaire — à conserver"
    infos="Le lien secret est affiché une seule fois. Pour le désactiver, utilisez le tableau des formulaires."
  >
    <Input
      mode="label"
      aria-label="URL du formulaire"
      value={apiUrl(`/api/crm/public/forms/${token}`)}
      readOnly
      onFocus={({ target }) => target.select()}
    />
    <p className="text-muted text-sm">
      Intégration iframe : placez cette URL dans l’attribut src d’une iframe de votre site.
    </p>
  </SectionHeader>
);

export default CrmCaptureFormsPage;
