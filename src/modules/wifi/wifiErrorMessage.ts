import { prerequisiteLabels, wifiErrorMessages } from "./records/errorCodes";

export const wifiFailure = "L’opération Wi-Fi n’a pas pu être terminée.";

const messages = new Map(Object.entries(wifiErrorMessages));
const prerequisites = new Map(Object.entries(prerequisiteLabels));

const detailOf = (code: string) => code.slice(code.indexOf(":") + 1);

/** The families of codes. The first that matches gives the sentence. */
const families: [RegExp, (code: string) => string][] = [
  [
    /^routeros_preflight_(unavailable|missing):/,
    (code) =>
      `Préparation arrêtée avant réinitialisation. Prérequis manquant : ${prerequisites.get(detailOf(code)) ?? detailOf(code)}. Corrigez ce prérequis puis reprenez.`,
  ],
  [
    /^wifiRouterPackagePreparationFailed:/,
    (code) =>
      `Le package n’est pas disponible après la tentative d’installation : ${detailOf(code)}. Aucun reset n’a été effectué. L’installation ne sera pas répétée automatiquement.`,
  ],
  [
    /^routeros_managed_/,
    (code) =>
      `La configuration du routeur n’a pas passé la vérification. Corrigez la cause indiquée puis reprenez la phase : ${code}`,
  ],
  [
    /^(mikrotikTransportUnavailable|routeros_(api|connection)_|routeros_(host|network)_unreachable$|wifiWireguardTransport)/,
    () => "Brevantil ne parvient pas à joindre l’API RouterOS. Vérifiez la présence du routeur et son tunnel.",
  ],
  [
    /user_manager|UserManager/,
    () => "Le service de gestion des accès n’est pas disponible sur cette version ou cette architecture RouterOS.",
  ],
  [/[hH]otspot/, () => "La configuration hotspot du routeur est indisponible ou incompatible."],
  [/[wW]ireless/, () => "La configuration Wi-Fi demandée n’est pas compatible avec ce routeur."],
  [
    /^routerosInsecureServiceEnabled:/,
    (code) => `Un service RouterOS non chiffré est encore actif : ${detailOf(code)}.`,
  ],
  [
    /^wifiCommand/,
    () =>
      "La commande envoyée au routeur est invalide. Le détail technique reste disponible dans le journal des commandes.",
  ],
];

/** The French sentence for an error or a code of the server. A text that is no code passes through. */
export const wifiErrorMessage = (error: unknown, fallback = wifiFailure) => {
  const message = error instanceof Error ? error.message : error;
  const text = typeof message === "string" ? message.trim() : "";
  const sentence = messages.get(text) ?? families.find(([pattern]) => pattern.test(text))?.[1](text);
  return sentence ?? (!text || /^(wifi|routeros)/.test(text) ? fallback : text);
};
