import { Trash2 } from "lucide-react";
import { useState } from "react";
import * as v from "valibot";
import { useRouteId } from "@/core/navigation/routes/useRouteId";
import { InputError } from "@/core/records/apiErrors";
import { optionalText, requiredText } from "@/core/records/inputs";
import { formatFullName } from "@/core/values/formatFullName";
import { searchRows } from "@/core/values/searchRows";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { BoutonIcon } from "../buttons/BoutonIcon";
import { Button } from "../buttons/Button";
import { Pager } from "../data/Pager";
import { QueryView } from "../data/QueryView";
import { useAction } from "../data/useAction";
import { useEspaceQuery } from "../data/useEspaceQuery";
import { useListState } from "../data/useListState";
import { useLiveQuery } from "../data/useLiveQuery";
import { EmptyState } from "../feedback/EmptyState";
import { FormModal } from "../form/FormModal";
import { PhoneField } from "../form/PhoneField";
import { SelectField } from "../form/SelectField";
import { SwitchField } from "../form/SwitchField";
import { TextAreaField } from "../form/TextAreaField";
import { TextField } from "../form/TextField";
import { useSchemaForm } from "../form/useSchemaForm";
import { formatDate, formatDateTime, formatNumber } from "../format";
import { SliderSwitch } from "../inputs/SliderSwitch";
import { SmartInput } from "../inputs/SmartInput";
import { FtTable } from "../table/FtTable";
import { KitGroup } from "./KitGroup";

const supplierSchema = v.object({
  nom: requiredText(40),
  ville: v.pipe(v.nullable(v.string()), v.string("Choisissez une ville.")),
  telephone: optionalText(32),
  notes: optionalText(200),
  actif: v.boolean(),
});
type Supplier = Pick<v.InferOutput<typeof supplierSchema>, "nom" | "ville">;

const villes = ["Antananarivo", "Antsirabe", "Toamasina"];
const pageSize = 4;

/** Stands in for the platform: slow, and out of order on demand. */
const server = {
  isDown: false,
  suppliers: [
    "Rizerie d’Alaotra",
    "Laiterie du Vakinankaratra",
    "Épices de l’Est",
    "Huilerie Soa",
    "Sel du Sud",
    "Café Manakara",
  ].map((nom, index): Supplier => ({ nom, ville: villes[index % villes.length] ?? "" })),
  async call(change = (suppliers: Supplier[]) => suppliers) {
    await new Promise((resolve) => setTimeout(resolve, 600));
    if (server.isDown) throw new Error("Le serveur d’essai est en panne.");
    server.suppliers = change(server.suppliers);
    return server.suppliers;
  },
};

const SupplierModal = ({ onClose }: { onClose: () => void }) => {
  const form = useSchemaForm(
    supplierSchema,
    { nom: "", ville: null, telephone: "", notes: "", actif: true },
    {
      latest: undefined,
      submit: (supplier) =>
        server.call((suppliers) => {
          if (suppliers.some(({ nom }) => nom === supplier.nom))
            throw new InputError({ nom: ["Ce nom est déjà pris."] });
          return [supplier, ...suppliers];
        }),
      success: "Fournisseur ajouté.",
      invalidates: [["kit"]],
      onSuccess: onClose,
    },
  );
  return (
    <FormModal form={form} titre="Nouveau fournisseur" submitLabel="Ajouter le fournisseur" onClose={onClose}>
      <TextField form={form} name="nom" label="Nom" required />
      <SelectField
        form={form}
        name="ville"
        label="Ville"
        required
        options={villes.map((ville) => ({ value: ville, label: ville }))}
      />
      <PhoneField form={form} name="telephone" label="Téléphone" />
      <TextAreaField form={form} name="notes" label="Notes" />
      <SwitchField form={form} name="actif" label="Fournisseur actif" />
    </FormModal>
  );
};

const Suppliers = () => {
  const list = useListState();
  const suppliers = useLiveQuery(["kit", "fournisseurs"], () => server.call());
  const remove = useAction((removed: Supplier) => server.call((all) => all.filter(({ nom }) => nom !== removed.nom)), {
    confirm: ({ nom }) => ({ title: `Supprimer ${nom} ?`, confirmButtonText: "Supprimer", danger: true }),
    success: "Fournisseur supprimé.",
    invalidates: [["kit"]],
  });
  return (
    <>
      <SmartInput placeholder="Nom ou ville" value={list.search} onSearchChange={list.setSearch} />
      <QueryView
        query={suppliers}
        loading="Chargement des fournisseurs"
        empty={<EmptyState titre="Aucun fournisseur" />}
      >
        {(all) => {
          const found = searchRows(all, list.debouncedSearch, ({ nom, ville }) => [nom, ville]);
          const rows = found.slice((list.page - 1) * pageSize, list.page * pageSize);
          return (
            <>
              <FtTable
                rows={rows}
                getRowKey={({ nom }) => nom}
                columns={[
                  { key: "nom", header: "Nom", render: ({ nom }) => nom },
                  { key: "ville", header: "Ville", render: ({ ville }) => ville },
                  {
                    key: "actions",
                    header: "",
                    render: (row) => (
                      <BoutonIcon
                        danger
                        icon={Trash2}
                        aria-label={`Supprimer ${row.nom}`}
                        disabled={remove.isPending}
                        onClick={() => remove.run(row)}
                      />
                    ),
                  },
                ]}
              />
              <Pager
                page={list.page}
                pageSize={pageSize}
                rowCount={rows.length}
                total={found.length}
                rowsName="Fournisseurs"
                onPageChange={list.setPage}
              />
            </>
          );
        }}
      </QueryView>
    </>
  );
};

const EspaceSample = () => {
  const nom = useEspaceActive().contexte?.espace.nom;
  const count = useEspaceQuery(["kit", "nombre"], async () => (await server.call()).length);
  const id = useRouteId();
  return (
    <>
      {!nom && <p>Sans espace actif, rien n’est chargé : connectez-vous et ouvrez un espace.</p>}
      <QueryView query={count} loading="Chargement du nombre">
        {(suppliers) => <p>{`${nom} : ${suppliers} fournisseurs.`}</p>}
      </QueryView>
      <p>Identifiant lu dans l’adresse de cette page : {id ?? "aucun"}.</p>
    </>
  );
};

const DataKit = () => {
  const [isAdding, setAdding] = useState(false);
  const [isDown, setDown] = useState(server.isDown);
  const switchServer = (down: boolean) => {
    server.isDown = down;
    setDown(down);
  };
  return (
    <div className="grid grid-cols-1 gap-8">
      <KitGroup
        title="Charger, écrire, remplir"
        names="useLiveQuery, QueryView, useAction, useSchemaForm, Form, FormModal, useListState, Pager"
      >
        <div className="flex flex-wrap items-center justify-between gap-3">
          <SliderSwitch label="Serveur en panne" checked={isDown} onChange={switchServer} />
          <Button look="main" onClick={() => setAdding(true)}>
            Nouveau fournisseur
          </Button>
        </div>
        <Suppliers />
        {isAdding && <SupplierModal onClose={() => setAdding(false)} />}
      </KitGroup>
      <KitGroup title="Dans un espace" names="useEspaceQuery, useRouteId">
        <EspaceSample />
      </KitGroup>
      <KitGroup title="Dates, nombres et noms" names="formatDate, formatDateTime, formatNumber, formatFullName">
        <ul>
          <li>{formatDate("2025-02-05")}</li>
          <li>{formatDateTime("2025-02-05T11:30:00Z")}</li>
          <li>{formatNumber(12_500.5)}</li>
          <li>{formatFullName({ prenom: "Hanta", nom: "Rakoto" })}</li>
        </ul>
      </KitGroup>
    </div>
  );
};

export default DataKit;
