const textByError: Record<string, string | undefined> = {
  cameraGetUserMediaUnavailable:
    "Caméra indisponible : utilisez HTTPS ou localhost et autorisez la caméra dans le navigateur.",
  cameraVideoUnavailable:
    "Flux caméra indisponible. Fermez les autres applications qui utilisent la caméra puis réessayez.",
  NotAllowedError: "Accès à la caméra refusé. Autorisez la caméra dans le navigateur puis réessayez.",
  SecurityError: "Accès à la caméra refusé. Autorisez la caméra dans le navigateur puis réessayez.",
  NotFoundError: "Aucune caméra détectée sur cet appareil.",
  NotReadableError: "Caméra déjà utilisée par une autre application.",
};

export const cameraErrorMessage = (error: Error) =>
  textByError[error.message] ??
  textByError[error.name] ??
  "Caméra indisponible. Vérifiez l’autorisation du navigateur puis réessayez.";
