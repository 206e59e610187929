import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import { useMay } from "@/core/workspace/useMay";
import { type HomeCard, HomeCards } from "@/ui/cards/HomeCards";
import { PageHeader } from "@/ui/page/header/PageHeader";

const cards: (HomeCard & { permission: EspacePermissionKey })[] = [
  {
    href: "/espace/rh/offres",
    eyebrow: "Recrutement",
    title: "Offres d’emploi",
    text: "Préparer, publier et clôturer les recrutements.",
    permission: "rh.recruitment.read",
  },
  {
    href: "/espace/rh/candidatures",
    eyebrow: "Recrutement",
    title: "Candidatures",
    text: "Documents transmis, entretiens et décisions.",
    permission: "rh.applications.read",
  },
  {
    href: "/espace/rh/employes",
    eyebrow: "Gestion du personnel",
    title: "Employés",
    text: "Dossiers et périodes d’emploi.",
    permission: "rh.employees.read",
  },
  {
    href: "/espace/rh/conges",
    eyebrow: "Gestion du personnel",
    title: "Congés et absences",
    text: "Demandes personnelles et décisions.",
    permission: "rh.leave.request",
  },
  {
    href: "/espace/rh/paie",
    eyebrow: "Rémunération",
    title: "Paie",
    text: "Éléments, périodes et clôture.",
    permission: "rh.payroll.read",
  },
  {
    href: "/espace/rh/contrats",
    eyebrow: "Gestion du personnel",
    title: "Contrats",
    text: "Périodes contractuelles et rémunérations.",
    permission: "rh.payroll.read",
  },
  {
    href: "/espace/rh/evaluations",
    eyebrow: "Suivi professionnel",
    title: "Évaluations",
    text: "Bilans professionnels et objectifs.",
    permission: "rh.evaluations.read",
  },
];

const RhHomePage = () => {
  const may = useMay();
  const allowed = cards.filter(({ permission }) => may(permission));
  return (
    <PageHeader
      titre="Équipe et recrutement"
      // Most members of the staff only ask for their own leave.
      infos={
        allowed.length > 1
          ? "Retrouvez vos recrutements en cours et les informations de votre équipe."
          : "Vos demandes de congé et leurs réponses."
      }
    >
      <HomeCards cards={allowed} />
    </PageHeader>
  );
};

export default RhHomePage;
