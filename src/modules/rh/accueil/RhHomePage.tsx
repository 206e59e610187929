import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { PageHeader } from "@/ui/page/header/PageHeader";

const cards = [
  {
    href: "/espace/rh/offres",
    eyebrow: "Recrutement",
    title: "Offres d’emploi",
    text: "Préparer, publier et clôturer les recrutements.",
    action: "Voir les offres",
    permission: "rh.recruitment.read",
  },
  {
    href: "/espace/rh/candidatures",
    eyebrow: "Recrutement",
    title: "Candidatures",
    text: "Documents transmis, entretiens et décisions.",
    action: "Voir les candidatures",
    permission: "rh.applications.read",
  },
  {
    href: "/espace/rh/employes",
    eyebrow: "Gestion du personnel",
    title: "Employés",
    text: "Dossiers et périodes d’emploi.",
    action: "Voir les employés",
    permission: "rh.employees.read",
  },
  {
    href: "/espace/rh/conges",
    eyebrow: "Gestion du personnel",
    title: "Congés et absences",
    text: "Demandes personnelles et décisions.",
    action: "Gérer les congés",
    permission: "rh.leave.request",
  },
  {
    href: "/espace/rh/paie",
    eyebrow: "Rémunération",
    title: "Paie",
    text: "Éléments, périodes et clôture.",
    action: "Accéder à la paie",
    permission: "rh.payroll.read",
  },
  {
    href: "/espace/rh/contrats",
    eyebrow: "Gestion du personnel",
    title: "Contrats",
    text: "Périodes contractuelles et rémunérations.",
    action: "Voir les contrats",
    permission: "rh.payroll.read",
  },
  {
    href: "/espace/rh/evaluations",
    eyebrow: "Suivi professionnel",
    title: "Évaluations",
    text: "Bilans professionnels et objectifs.",
    action: "Voir les évaluations",
    permission: "rh.evaluations.read",
  },
] as const;

const RhHomePage = () => {
  const router = useWorkspaceRouter();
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
      <CardAccueilGrid>
        {allowed.map(({ href, eyebrow, title, text, action }) => (
          <CardAccueil
            key={href}
            eyebrow={eyebrow}
            title={title}
            fields={[{ label: "Fonctionnalité", value: text, fullWidth: true }]}
            primaryAction={{ label: action, onClick: () => router.push(href) }}
            onOpen={() => router.push(href)}
          />
        ))}
      </CardAccueilGrid>
    </PageHeader>
  );
};

export default RhHomePage;
