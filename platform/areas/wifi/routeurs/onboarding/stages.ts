/*
 * Fixes the order in which an onboarding goes through its stages in each mode, and derives from a
 * stored mode and stage both the stage that follows and the progress to display. Each mode is a
 * list of titled steps, and each step a list of stages; flattened, they give the path that a
 * router takes. Nothing is kept here between calls: the caller stores the stage, and everything
 * else is computed again from it.
 */
import type { WifiProvisioningMode, WifiRouterProvisioning } from "@/modules/wifi/records/provisioning";

/** The title and the message of each stage. */
const phases = {
  routerAccess: ["Ouvrir l’accès au routeur", "Copiez la commande, puis collez-la dans le terminal du routeur."],
  verification: ["Vérification de l’accès", "Le tunnel est établi. Brevantil vérifie que le routeur lui répond."],
  discoveryReview: ["Découverte du routeur", "Voici ce que Brevantil a lu sur le routeur."],
  preflight: ["Contrôle des prérequis", "Stockage, ports, horloge et accès à Internet sont contrôlés."],
  packageRestart: ["Installation des packages", "Le routeur redémarre avec les packages nécessaires."],
  resetPreparation: ["Préparation de la remise à zéro", "Le tunnel est préparé pour revenir après la remise à zéro."],
  resetRestart: ["Remise à zéro", "Le routeur redémarre. Laissez-le branché."],
  postResetInspection: ["Contrôle après remise à zéro", "Brevantil vérifie que le routeur est vierge."],
  networkConfiguration: ["Réseau interne", "Les ports libres forment le réseau interne."],
  firewallConfiguration: ["Pare-feu", "Le Wi-Fi public est séparé du réseau interne."],
  hotspotConfiguration: ["Accès par ticket", "Le contrôle des accès est mis en place."],
  userManagerConfiguration: ["Gestion des accès", "Le routeur est préparé à recevoir les tickets."],
  wirelessConfiguration: ["Wi-Fi public", "Les radios commencent à diffuser."],
  portalConfiguration: ["Portail", "La page d’accueil des visiteurs est installée."],
  platformPreparation: ["Liaison avec Brevantil", "Le suivi des sessions est mis en place."],
  mqttConfiguration: ["Télémétrie", "Le routeur commence à envoyer ses mesures."],
  synchronization: ["Synchronisation", "Les réglages du site sont envoyés au routeur."],
  hardening: ["Sécurisation", "Les services non chiffrés sont fermés."],
  bootstrapCleanup: ["Nettoyage", "Les réglages provisoires sont retirés."],
  finalVerification: ["Vérification finale", "Brevantil contrôle l’ensemble une dernière fois."],
  connected: ["Routeur connecté", "Le routeur est en service sur ce site."],
} as const;

export type Stage = keyof typeof phases;

type Step = { title: string; stages: Stage[] };

const connection: Step = { title: "Connexion", stages: ["routerAccess", "verification"] };

/**
 * The order of the steps and of their stages is the path itself, not only its display. A stage may
 * sit under another title in the other mode, as discoveryReview does. Because hotspotConfiguration
 * is listed in configureNew alone, an adopted router never meets the stop that advanceOnboarding
 * makes there.
 */
const steps: Record<WifiProvisioningMode, Step[]> = {
  preserveExisting: [
    connection,
    { title: "Découverte", stages: ["discoveryReview"] },
    { title: "Adoption", stages: ["platformPreparation", "mqttConfiguration", "synchronization"] },
    { title: "Mise en service", stages: ["hardening", "finalVerification"] },
  ],
  configureNew: [
    connection,
    { title: "Préparation", stages: ["discoveryReview", "preflight", "packageRestart"] },
    { title: "Remise à zéro", stages: ["resetPreparation", "resetRestart", "postResetInspection"] },
    {
      title: "Configuration",
      stages: [
        "networkConfiguration",
        "firewallConfiguration",
        "hotspotConfiguration",
        "userManagerConfiguration",
        "wirelessConfiguration",
        "portalConfiguration",
      ],
    },
    { title: "Liaison", stages: ["platformPreparation", "mqttConfiguration", "synchronization"] },
    { title: "Mise en service", stages: ["hardening", "bootstrapCleanup", "finalVerification"] },
  ],
};

type Position = { mode: WifiProvisioningMode; stage: Stage };

/**
 * The final "connected" belongs to no step, so it is added here; without it, nextStage and
 * progressOf would not know its place.
 */
const stagesOf = (mode: WifiProvisioningMode): Stage[] => [...steps[mode].flatMap(({ stages }) => stages), "connected"];

/**
 * From discoveryReview, preserveExisting goes on to platformPreparation and configureNew to
 * preflight. Past the end the answer stays "connected". The stage must belong to the mode: for one
 * that doesn’t, indexOf gives -1 and the path would start again at routerAccess.
 */
export const nextStage = ({ mode, stage }: Position) =>
  stagesOf(mode)[stagesOf(mode).indexOf(stage) + 1] ?? "connected";

export const progressOf = ({ mode, stage }: Position): WifiRouterProvisioning["progress"] => {
  const order = stagesOf(mode);
  // Serves for a whole step and, with a list of one, for a single phase. In preserveExisting at
  // mqttConfiguration, the first two steps are completed, "Adoption" is current and the last is
  // pending; within "Adoption", platformPreparation is completed and synchronization pending.
  const statusOf = (stages: Stage[]) => {
    if (stages.includes(stage)) return "current";
    return stages.every((other) => order.indexOf(other) < order.indexOf(stage)) ? "completed" : "pending";
  };
  const listed = steps[mode].map(({ title, stages }, index) => ({
    number: index + 1,
    title,
    status: statusOf(stages),
    phases: stages.map((one) => ({ stage: one, title: phases[one][0], status: statusOf([one]) })),
  }));
  const [title, message] = phases[stage];
  // Once connected, no step is current, so the number falls back to the last one: 4 for
  // preserveExisting, 6 for configureNew.
  return {
    currentStep: listed.find(({ status }) => status === "current")?.number ?? listed.length,
    totalSteps: listed.length,
    currentPhase: { title, message },
    steps: listed,
  };
};
