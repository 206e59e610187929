/*
 * Shows a workspace's client orders with the forms that create and change them, or a short notice
 * where there is no tenant subdomain. One query loads the orders together with the CVs and letters
 * that a form can offer. Opening a form refetches that query, and the list hands an order back
 * through onEdit to open its form. Opened forms stay mounted in hidden Activity blocks, so two
 * states are needed: which orders have a form, and which form is on show.
 */
import { Activity, useState } from "react";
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
  // The key mounts a new ClientOrders when the subdomain changes, so forms opened in one workspace
  // aren't carried into another.
  if (subdomain !== null) return <ClientOrders key={subdomain} />;
  return <PageHeader titre="Prestations" infos="Les prestations sont disponibles uniquement dans TASMIO Entreprise." />;
};

const loadOrders = async () => {
  // The requests run side by side, and one that fails rejects the whole load. Only the reading of
  // the documents is tolerated to fail, further down.
  const [orders, cvs, letters] = await Promise.all([
    tasmioApi.prestations(),
    tasmioApi.cvs("/api/tasmio"),
    tasmioApi.documents("/api/tasmio"),
  ]);
  // Stands outside the try on purpose: orders that can't be read must fail the query rather than
  // pass for a document error.
  const prestations = readPrestations(orders);
  // A faulty document doesn't hide the orders.
  try {
    return { prestations, options: readDocumentOptions(cvs, letters) };
  } catch (optionsError) {
    // The error is returned as data, so the query itself succeeds and the orders are kept. The
    // page hands it to QueryView next to them, and the forms get undefined options.
    return { prestations, optionsError };
  }
};

/** Stands for the order that doesn't exist yet. */
const newOrderId = 0;

const ClientOrders = () => {
  const may = useMay();
  const mayManage = may("tasmio.prestations.manage");
  const { data, error, isLoading, refetch } = useEspaceQuery(["tasmio", "prestations"], loadOrders);

  // A form keeps what is typed in it while another one is shown, or none.
  const [edited, setEdited] = useState<Prestation[]>([]);
  // Null shows no form, newOrderId the empty one, and another number the form of that order.
  const [shownId, setShownId] = useState<number | null>(null);
  /** Loads the documents again: a colleague may have made one since the page was opened. */
  const openForm = (id: number) => {
    // The form is shown without waiting for the refetch; newer options reach it later as a prop.
    setShownId(id);
    refetch();
  };
  const edit = (prestation: Prestation) => {
    // The order is taken out before it is added, so it appears once and with its latest record:
    // with 4 and 7 open, editing 4 gives 7, 4. A second entry would repeat a React key.
    setEdited((others) => [...others.filter(({ id }) => id !== prestation.id), prestation]);
    openForm(prestation.id);
  };
  const endEdit = (ended: Prestation) => {
    // Removing the order unmounts its form and drops what was typed, whereas merely showing
    // another form keeps it.
    setEdited((orders) => orders.filter(({ id }) => id !== ended.id));
    setShownId(null);
  };

  return (
    <PageHeader
      titre="Prestations clients"
      infos="Suivez les dossiers de vos clients, les prix de vente et les livraisons. Les prix saisis ne déclenchent aucun encaissement."
      action={
        mayManage && (
          <FormToggleButton
            isOpen={shownId === newOrderId}
            onChange={(isOpen) => (isOpen ? openForm(newOrderId) : setShownId(null))}
          >
            <ShortLabel>Nouvelle prestation</ShortLabel>
          </FormToggleButton>
        )
      }
    >
      <div className="flex flex-col gap-6">
        <Activity mode={shownId === newOrderId ? "visible" : "hidden"}>
          <PrestationForm options={data?.options} onClose={() => setShownId(null)} />
        </Activity>
        {edited.map((prestation) => (
          <Activity key={prestation.id} mode={shownId === prestation.id ? "visible" : "hidden"}>
            <PrestationForm prestation={prestation} options={data?.options} onClose={() => endEdit(prestation)} />
          </Activity>
        ))}
        <QueryView
          query={{ data, error: error ?? data?.optionsError, isLoading, refetch }}
          loading="Chargement des prestations"
          failure="Chargement impossible."
        >
          {({ prestations }) => <PrestationList prestations={prestations} onEdit={mayManage ? edit : undefined} />}
        </QueryView>
      </div>
    </PageHeader>
  );
};

export default PrestationsPage;
