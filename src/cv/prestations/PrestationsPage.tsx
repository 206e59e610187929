import { useState } from "react";
import { useTenantSubdomain } from "@/core/navigation/hosts/useTenantSubdomain";
import { useMay } from "@/core/workspace/useMay";
import { FormToggleButton } from "@/ui/buttons/FormToggleButton";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { type Prestation, readDocumentOptions, readPrestations } from "../records/prestation";
import { tasmioApi } from "../tasmioApi";
import { PrestationForm } from "./PrestationForm";
import { PrestationList } from "./PrestationList";

const PrestationsPage = () => {
  const subdomain = useTenantSubdomain();
  if (subdomain !== null) return <ClientOrders key={subdomain} />;
  return <PageHeader titre="Prestations" infos="Les prestations sont disponibles uniquement dans TASMIO Entreprise." />;
};

const loadOrders = async () => {
  const [orders, cvs, letters] = await Promise.all([
    tasmioApi.prestations(),
    tasmioApi.cvs("/api/tasmio"),
    tasmioApi.documents("/api/tasmio"),
  ]);
  const prestations = readPrestations(orders);
  // A faulty document doesn't hide the orders.
  try {
    return { prestations, options: readDocumentOptions(cvs, letters) };
  } catch (optionsError) {
    return { prestations, optionsError };
  }
};

const ClientOrders = () => {
  const may = useMay();
  const mayManage = may("tasmio.prestations.manage");
  const { data, error, isLoading, refetch } = useEspaceQuery(["tasmio", "prestations"], loadOrders);

  // Each opening mounts a new form, which starts from its defaults.
  const [form, setForm] = useState<{ key: number; prestation?: Prestation }>();
  const openForm = (prestation?: Prestation) => setForm((open) => ({ key: (open?.key ?? 0) + 1, prestation }));
  const closeForm = () => setForm(undefined);

  return (
    <PageHeader
      titre="Prestations clients"
      infos="Suivez les dossiers de vos clients, les prix de vente et les livraisons. Les prix saisis ne déclenchent aucun encaissement."
      action={
        mayManage && (
          <FormToggleButton
            isOpen={form !== undefined && !form.prestation}
            onChange={(isOpen) => (isOpen ? openForm() : closeForm())}
          >
            <ShortLabel>Nouvelle prestation</ShortLabel>
          </FormToggleButton>
        )
      }
    >
      <QueryView
        query={{ data, error: error ?? data?.optionsError, isLoading, refetch }}
        loading="Chargement des prestations"
        failure="Chargement impossible."
      >
        {({ prestations, options }) => (
          <div className="flex flex-col gap-6">
            {form && (
              <PrestationForm key={form.key} prestation={form.prestation} options={options} onClose={closeForm} />
            )}
            <PrestationList prestations={prestations} onEdit={mayManage ? openForm : undefined} />
          </div>
        )}
      </QueryView>
    </PageHeader>
  );
};

export default PrestationsPage;
