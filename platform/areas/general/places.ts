/**
 * Holds the fixed places that the address search knows, and the shared map links it can resolve. A
 * helper builds each entry from a name, a street, a town and a position, deriving the id and the
 * written address. The order of the list matters: the search sorts by matching words and leaves
 * ties as they stand, so "Antananarivo" finds the city itself before its districts.
 */
export type Place = {
  /**
   * Made of the name and the city, such as nosy-be-hell-ville. It must hold no colon, because the
   * search appends an unlisted street after one and splits the id there again.
   */
  placeId: string;
  /**
   * Null for an address returned as the person wrote it; the listed places have a name.
   */
  name: string | null;
  formattedAddress: string;
  /**
   * Null for a place listed without a street. The autocomplete then withholds the time zone, which
   * the details still give.
   */
  addressLine1: string | null;
  addressLine2: string | null;
  postcode: string | null;
  city: string | null;
  region: string | null;
  country: string;
  countryCode: string;
  /**
   * Decimal degrees, negative south of the equator.
   */
  latitude: number;
  longitude: number;
  timezone: string;
};

/**
 * City, region and postcode must be stated, even as null. Any other field of a place may be added
 * to replace what the helper would set.
 */
type Town = Pick<Place, "city" | "region" | "postcode"> & Partial<Place>;

const antananarivo: Town = { city: "Antananarivo", region: "Analamanga", postcode: "101" };
/**
 * The country of a town that names none itself.
 */
const madagascar = { country: "Madagascar", countryCode: "mg", timezone: "Indian/Antananarivo" };

/**
 * The written address joins street, name, city and country, skipping a missing street and repeated
 * parts. Antsirabe is both name and city, so it becomes "Avenue Foch, Antsirabe, Madagascar", and
 * Moroni without a street becomes "Moroni, Comores".
 */
const place = (name: string, street: string | null, town: Town, latitude: number, longitude: number): Place => {
  // The town is spread last so that its own country, code and time zone win over those of
  // Madagascar, as for Saint-Denis with "re" and Indian/Reunion.
  const located = { ...madagascar, ...town };
  return {
    placeId: `${name}-${town.city}`.toLowerCase().replaceAll(" ", "-"),
    name,
    formattedAddress: [...new Set([street, name, town.city, located.country])].filter(Boolean).join(", "),
    addressLine1: street,
    addressLine2: null,
    latitude,
    longitude,
    ...located,
  };
};

/** The places that the platform knows. */
export const places: Place[] = [
  place("Antananarivo", null, antananarivo, -18.9137, 47.5361),
  place("Analakely", "Avenue de l’Indépendance", antananarivo, -18.9069, 47.5251),
  place("Antsahavola", "12 rue Rainitovo", antananarivo, -18.9105, 47.5229),
  place("Ankorondrano", "Route des Hydrocarbures", antananarivo, -18.8841, 47.5206),
  place("Ivandry", "Lot II K 20", antananarivo, -18.8758, 47.5297),
  place("Isoraka", "8 rue Raveloary", antananarivo, -18.9131, 47.5214),
  place("Ambohijatovo", "Rue Ratsimilaho", antananarivo, -18.9116, 47.5287),
  place("Faravohitra", "Rue du Docteur Villette", antananarivo, -18.9053, 47.5301),
  place("Gare de Soarano", null, antananarivo, -18.9029, 47.5206),
  place(
    "Antsirabe",
    "Avenue Foch",
    { city: "Antsirabe", region: "Vakinankaratra", postcode: "110" },
    -19.8659,
    47.0333,
  ),
  place(
    "Toamasina",
    "Boulevard Joffre",
    { city: "Toamasina", region: "Atsinanana", postcode: "501" },
    -18.1492,
    49.4023,
  ),
  place("Mahajanga", "Boulevard Poincaré", { city: "Mahajanga", region: "Boeny", postcode: "401" }, -15.7167, 46.3167),
  place("Fianarantsoa", null, { city: "Fianarantsoa", region: "Haute Matsiatra", postcode: "301" }, -21.4536, 47.0854),
  place(
    "Toliara",
    "Boulevard Gallieni",
    { city: "Toliara", region: "Atsimo-Andrefana", postcode: "601" },
    -23.3516,
    43.6855,
  ),
  place("Antsiranana", "Rue Colbert", { city: "Antsiranana", region: "Diana", postcode: "201" }, -12.2765, 49.2917),
  place("Nosy Be", null, { city: "Hell-Ville", region: "Diana", postcode: "207" }, -13.4026, 48.2748),
  place("Sainte-Marie", null, { city: "Ambodifotatra", region: "Analanjirofo", postcode: "515" }, -17.0, 49.85),
  place(
    "Saint-Denis",
    "Rue de Paris",
    {
      city: "Saint-Denis",
      region: "La Réunion",
      postcode: "97400",
      country: "La Réunion",
      countryCode: "re",
      timezone: "Indian/Reunion",
    },
    -20.8789,
    55.4481,
  ),
  place(
    "Port-Louis",
    "Place d’Armes",
    {
      city: "Port-Louis",
      region: null,
      postcode: null,
      country: "Maurice",
      countryCode: "mu",
      timezone: "Indian/Mauritius",
    },
    -20.1609,
    57.5012,
  ),
  place(
    "Moroni",
    null,
    {
      city: "Moroni",
      region: "Grande Comore",
      postcode: null,
      country: "Comores",
      countryCode: "km",
      timezone: "Indian/Comoro",
    },
    -11.7022,
    43.2551,
  ),
  place(
    "Bastille",
    "Place de la Bastille",
    {
      city: "Paris",
      region: "Île-de-France",
      postcode: "75011",
      country: "France",
      countryCode: "fr",
      timezone: "Europe/Paris",
    },
    48.8532,
    2.3692,
  ),
];

/** The only shared links that lead somewhere: the platform never follows the link it is given. */
export const sharedLinks = new Map([
  ["https://maps.app.goo.gl/analakely", { latitude: -18.9069, longitude: 47.5251 }],
  ["https://maps.app.goo.gl/toamasina", { latitude: -18.1492, longitude: 49.4023 }],
]);
