import type { Position } from "./mediathequeDirectoryApi";

/** Where the device is: a reading of the last minute will do. */
export const readPosition = () =>
  new Promise<Position>((resolve, reject) => {
    if (!navigator.geolocation) return reject(new Error("Votre navigateur ne prend pas en charge la géolocalisation."));
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
      () => reject(new Error("Position indisponible. Autorisez la localisation ou utilisez la recherche par nom.")),
      { enableHighAccuracy: false, timeout: 15_000, maximumAge: 60_000 },
    );
  });
