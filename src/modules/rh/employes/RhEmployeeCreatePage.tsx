/*
 * Renders RhEmployeeForm without an employee, which makes it start blank and create a record when
 * submitted.
 */
import { PageHeader } from "@/ui/page/header/PageHeader";
import { RhEmployeeForm } from "./RhEmployeeForm";

const RhEmployeeCreatePage = () => (
  <PageHeader titre="Ajouter un employé" infos="Renseignez les informations du nouvel employé pour créer son dossier.">
    <RhEmployeeForm />
  </PageHeader>
);

export default RhEmployeeCreatePage;
