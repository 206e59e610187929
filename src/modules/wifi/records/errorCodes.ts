/** The sentence for each code that the server reports. */
export const wifiErrorMessages = {
  wifiInvalidSiteLocation:
    "L’adresse du site Wi‑Fi n’a pas pu être vérifiée. Choisissez à nouveau un lieu dans les suggestions.",
  wifiInvalidEspaceLocation:
    "L’adresse ou les coordonnées de l’espace sont incomplètes. Vérifiez-les dans le profil de votre espace.",
  wifiRouterRestartTimeout:
    "Le routeur n’est pas revenu dans le délai prévu. Vérifiez localement Internet, le tunnel et le journal RouterOS.",
  wifiRouterosMajorMismatch:
    "La version RouterOS observée ne correspond pas à celle sélectionnée. Aucun reset n’a été envoyé.",
  wifiRouterosMajorInvalid: "Seuls les routeurs RouterOS 7 sont pris en charge.",
  routeros_version_unsupported: "Ce routeur doit utiliser RouterOS 7 pour se connecter à Brevantil.",
  routeros_managed_version_unsupported: "Ce routeur doit utiliser RouterOS 7 pour être administré par Brevantil.",
  routeros_user_manager_routeros_version_unsupported: "User Manager n’est pris en charge que sur RouterOS 7.",
  wifiRouterPreflightChanged: "Le WAN ou la version RouterOS a changé depuis la préparation. Le reset est bloqué.",
  "routeros_preflight_unavailable:resetNotConfirmed":
    "Le retour après reset n’a pas été confirmé. Le reset ne sera pas renvoyé automatiquement ; vérifiez le routeur localement.",
  wifiRouterProvisioningPrerequisiteNotReady:
    "Le routeur poursuit sa préparation. La reprise est automatique après le redémarrage ou le retour de la connexion.",
  wifiRouterHardwareUnsupported: "Ce matériel ne possède pas les capacités nécessaires à la configuration automatique.",
  routeros_managed_network_ports_required:
    "Ce routeur doit offrir un port interne distinct et une radio Wi‑Fi ou un port pour le point d’accès public.",
  routeros_managed_wan_ambiguous:
    "Branchez une seule arrivée Internet avec attribution automatique d’adresse. Corrigez ce prérequis puis reprenez la préparation.",
  routeros_managed_hotspot_physical_confirmation_required:
    "RouterOS exige une confirmation physique pour autoriser le portail. Dans WinBox, exécutez /system/device-mode/update hotspot=yes scheduler=yes fetch=yes, puis confirmez sur le routeur comme indiqué par RouterOS.",
  routeros_managed_wireless_not_running:
    "Le Wi‑Fi démarre et vérifie les fréquences autorisées. Vérifiez son état puis reprenez la préparation.",
  routeros_managed_country_conflict:
    "Le pays détecté sur la connexion Internet diffère de l’adresse du site. Vérifiez l’adresse du site et que l’accès Internet du routeur ne passe pas par un VPN à l’étranger.",
  routeros_managed_country_undetermined:
    "Brevantil ne peut pas déterminer le pays d’installation. Vérifiez l’adresse du site et la connexion Internet du routeur.",
  routeros_managed_country_capabilities_unavailable:
    "Le routeur ne fournit pas les informations nécessaires pour configurer son Wi‑Fi en sécurité. Vérifiez que RouterOS et son pilote Wi‑Fi sont à jour.",
  routeros_managed_country_unsupported:
    "Ce routeur ne propose aucun réglage Wi‑Fi compatible avec le pays d’installation. Vérifiez la compatibilité régionale du modèle et sa version RouterOS.",
  routeros_managed_country_ambiguous:
    "Les réglages Wi‑Fi proposés par ce routeur ne permettent pas une sélection automatique sûre pour ce site.",
  routeros_managed_country_rejected:
    "Le matériel a refusé le réglage Wi‑Fi du pays d’installation. Le Wi‑Fi reste désactivé ; vérifiez la compatibilité régionale du modèle.",
  routeros_managed_country_not_verified:
    "Le routeur n’a pas confirmé le réglage Wi‑Fi demandé. Le Wi‑Fi reste désactivé et reprenez la vérification après correction.",
  wifiRouterWirelessSettingsInvalid: "Vérifiez le nom du Wi‑Fi (32 octets maximum).",
  wifiDeviceHotspotPortalConflict:
    "Ce routeur utilise déjà un autre portail captif. Harmonisez la politique d’accès avant de continuer.",
  wifiDeviceOperationAlreadyRunning:
    "Une opération est déjà en cours sur ce routeur. Attendez sa fin avant d’en lancer une autre.",
  wifiNetworkSecurityModeRequired: "Choisissez le type de sécurité Wi‑Fi avant de modifier le mot de passe.",
  wifiWirelessConfigurationUnsupported: "Ce routeur ne permet pas de configurer ses réseaux Wi‑Fi depuis Brevantil.",
  wifiWirelessVirtualAccessPointUnsupported:
    "Le matériel ou la pile Wi‑Fi ne permet pas d’ajouter un SSID supplémentaire.",
  wifiWirelessDiscoveryUnavailable: "Les informations Wi‑Fi du routeur sont momentanément indisponibles.",
  wifiRouterWireguardTunnelNotReady: "Le tunnel Brevantil du routeur n’est pas encore prêt.",
  wifiRouterWireguardIdentityMismatch: "L’identité WireGuard reçue ne correspond pas à ce routeur.",
  wifiRouterTunnelIpMismatch: "L’adresse du tunnel reçue ne correspond pas à ce routeur.",
  wifiRouterInterfaceAssignedTwice: "Une interface ne peut pas recevoir deux affectations contradictoires.",
  wifiRouterInterfaceNotDiscovered: "L’interface choisie n’a pas été trouvée sur le routeur.",
  wifiRouterProvisioningAlreadyActive: "Une intégration de routeur est déjà en cours pour votre compte.",
  wifiRouterProvisioningNotFound: "L’intégration du routeur a expiré ou n’est plus disponible.",
  wifiPublicClientNotObserved: "Cet appareil n’est pas actuellement visible sur le hotspot.",
  wifiVoucherProvisioningIncomplete: "Cet accès est encore en cours d’application sur le routeur.",
  wifiRouterPlanConfigurationRequired:
    "Renseignez les durées, quotas et débits de ce tarif sur ce routeur avant de générer des tickets.",
  wifiSessionHistoryUnavailable: "L’historique local est disponible, mais le routeur ne répond pas actuellement.",
  routerosNoNetworkInterface: "Aucune interface réseau exploitable n’a été détectée.",
  routerosVersionNotQualified: "Cette version de RouterOS n’a pas pu être qualifiée automatiquement.",
  routerosWirelessUnavailable: "Aucune pile Wi‑Fi compatible n’a été détectée sur ce routeur.",
  routerosApiAddressUnrestricted: "L’accès API RouterOS n’est pas limité au tunnel Brevantil.",
};

/**
 * The table has no annotation, so this union follows its keys: adding an entry widens it, and
 * removing one breaks the compilation of code that names it. It exists only at compile time; a
 * code that arrives as a plain string may still be absent from the table. Keys match exactly, in
 * camelCase, in snake_case or with a suffix, as in
 * `routeros_preflight_unavailable:resetNotConfirmed`, so renaming one for style would lose its
 * sentence. The keys of `prerequisiteLabels` are not part of the union: `storage` alone is not a
 * `WifiErrorCode`.
 */
export type WifiErrorCode = keyof typeof wifiErrorMessages;

/** What a router can lack, by the key that follows a preflight code. */
export const prerequisiteLabels = {
  "user-manager": "User Manager installé ou installable",
  iot: "MQTT (package IoT) installé ou installable",
  uniqueDhcpWan: "une arrivée Internet DHCP unique et utilisable après reset",
  storage: "un espace de stockage suffisant",
  networkPorts: "des interfaces distinctes pour Internet, le réseau interne et l’accès public",
  internet: "la connectivité Internet",
  tlsClock: "une horloge valide pour TLS",
  wanMacAfterReset: "la conservation de l’adresse MAC du WAN",
  wirelessDriverAmbiguous: "un pilote Wi‑Fi identifié sans ambiguïté",
};
