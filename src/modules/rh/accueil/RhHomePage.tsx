import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import type { EspacePermissionKey } from "@/core/records/espacePermissionKeys";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { PageHeader } from "@/ui/page/header/PageHeader";

type HomeCard = {
  path: string;
  eyebrow: string;
  title: string;
  text: string;
  action: string;
  permission: EspacePermissionKey;
};

const cards: HomeCard[] = [
  {
    path: "offres",
    eyebrow: "Recrutement",
    title: "Offres d’emploi",
    text: "Préparer, publier et clôturer les recrutements.",
    action: "Voir les offres",
    permission: "rh.recruitment.read",
  },
  {
    path: "candidatures",
    eyebrow: "Recrutement",
    title: "Candidatures",
    text: "Documents transmis, entretiens et décisions.",
    action: "Voir les candidatures",
    permission: "rh.applications.read",
  },
  {
    path: "employes",
    eyebrow: "Gestion du personnel",
    title: "Employés",
    text: "Dossiers et périodes d’emploi.",
    action: "Voir les employés",
    permission: "rh.employees.read",
  },
  {
    path: "conges",
    eyebrow: "Gestion du personnel",
    title: "Congés et absences",
    text: "Demandes personnelles et décisions.",
    action: "Gérer les congés",
    permission: "rh.leave.request",
  },
  {
    path: "paie",
    eyebrow: "Rémunération",
    title: "Paie",
    text: "Éléments, périodes et clôture.",
    action: "Accéder à la paie",
    permission: "rh.payroll.read",
  },
  {
    path: "contrats",
    eyebrow: "Gestion du personnel",
    title: "Contrats",
    text: "Périodes contractuelles et rémunérations.",
    action: "Voir les contrats",
    permission: "rh.payroll.read",
  },
  {
    path: "evaluations",
    eyebrow: "Suivi professionnel",
    title: "Évaluations",
    text: "Bilans professionnels et objectifs.",
    action: "Voir les évaluations",
    permission: "rh.evaluations.read",
  },
];

const RhHomePage = () => {
  const router = useWorkspaceRouter();
  const { hasEspacePermission } = useEntitlements();
  return (
    <PageHeader
      titre="Équipe et recrutement"
      infos="Retrouvez vos recrutements en cours et les informations de votre équipe."
    >
      <CardAccueilGrid>
        {cards
          .filter(({ permission }) => hasEspacePermission(permission))
          .map(({ path, eyebrow, title, text, action }) => {
            const open = () => router.push(`/espace/rh/${path}`);
            return (
              <CardAccueil
                key={path}
                eyebrow={eyebrow}
                title={title}
                statusLabel="Disponible"
                statusTone="active"
                fields={[{ label: "Fonctionnalité", value: text, fullWidth: true }]}
                primaryAction={{ label: action, onClick: open }}
                onOpen={open}
              />
            );
          })}
      </CardAccueilGrid>
    </PageHeader>
  );
};

export default RhHomePage;
