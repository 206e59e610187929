const textByError: Record<string, string | undefined> = {
  cameraGetUserMediaUnavailable:
    "Camera indisponible: utilisez HTTPS ou localhost et autorisez la camera dans le navigateur.",
  cameraVideoUnavailable:
    "Flux camera indisponible. Fermez les autres applications qui utilisent la camera puis reessayez.",
  NotAllowedError: "Acces camera refuse. Autorisez la camera dans le navigateur puis reessayez.",
  SecurityError: "Acces camera refuse. Autorisez la camera dans le navigateur puis reessayez.",
  NotFoundError: "Aucune camera detectee sur cet appareil.",
  NotReadableError: "Camera deja utilisee par une autre application.",
};

export const cameraErrorMessage = (error: Error) =>
  textByError[error.message] ??
  textByError[error.name] ??
  "Camera indisponible. Verifiez l'autorisation du navigateur puis reessayez.";
