import { PageHeader } from "@/ui/page/header/PageHeader";
import { RhAccess } from "../RhAccess";
import { RhEmployeeForm } from "./RhEmployeeForm";

const RhEmployeeCreatePage = () => (
  <RhAccess permission="rh.employees.manage">
    <PageHeader
      titre="Ajouter un employé"
      infos="Renseignez les informations du nouvel employé pour créer son dossier."
    >
      <RhEmployeeForm />
    </PageHeader>
  </RhAccess>
);

export default RhEmployeeCreatePage;
