export type Coordinates = { latitude: number; longitude: number };

export const isOnEarth = ({ latitude, longitude }: Coordinates) =>
  Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180;

/** The form that `parseCoordinates` reads; the empty text for none. */
export const formatCoordinates = (coordinates: Coordinates | null) =>
  coordinates ? `${coordinates.latitude}, ${coordinates.longitude}` : "";

const pair = /^([+-]?(?:\d{1,3}(?:\.\d*)?|\.\d+))\s*[,;]\s*([+-]?(?:\d{1,3}(?:\.\d*)?|\.\d+))$/;

/** "latitude, longitude" as people type or paste it; null when it is anything else. */
export const parseCoordinates = (text: string): Coordinates | null => {
  const [, latitude, longitude] = text.trim().replaceAll("\u2212", "-").match(pair) ?? [];
  const coordinates = { latitude: Number(latitude), longitude: Number(longitude) };
  return isOnEarth(coordinates) ? coordinates : null;
};

/** The link that the share button of Google Maps gives, wherever it stands in the text. */
export const findGoogleMapsShareLink = (text: string) =>
  text.match(/https:\/\/maps\.app\.goo\.gl\/[\w-]+(?:\?\S*)?/i)?.[0];
