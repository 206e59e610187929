/*
 * Fills the demo grocery with types, categories and assets from one nested table. The table states
 * what sets each piece apart, and ages and prices instead of dates, so the data stays as old
 * whenever it is loaded. Types and categories are stored first, because an asset’s input needs
 * their ids, and the assets are gathered into one flat list. That list is then registered from the
 * oldest purchase to the latest through the same function as a real creation, so references,
 * events and entries in the books are made in the usual way.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { ownedBy } from "@platform/core/own";
import { daysAgo } from "@platform/core/time";
import { type AssetTypeInput, assetTypeDefaults } from "@/modules/assets/records/assetType";
import { type AssetCategoryInput, assetCategoryDefaults } from "@/modules/assets/records/category";
import { assetCategories, assets, assetTypes } from "../collections";
import { type AssetChanges, addAsset } from "./assetWrites";

/** The `uid` is a word, by which the other demo data and the tests find the asset. */
type DemoAsset = [uid: string, name: string, ageInDays: number, price: number, details?: AssetChanges];
/**
 * All fields but the things are optional, since the general category defaults fill in the rest.
 */
type DemoCategory = Partial<AssetCategoryInput> & { things: DemoAsset[] };
/**
 * isDefault is set apart because it isn’t part of the input type. One type carries it, the one an
 * import falls back on when a row names none.
 */
type DemoType = Partial<AssetTypeInput> & { isDefault?: boolean; categories: DemoCategory[] };

/**
 * Moves a piece to the warehouse; without it a piece stands in the shop.
 */
const inStore = { locationId: demo.entrepot };
/**
 * Holding also sets the status, so a later status in the same details would replace assigned. The
 * van combines this with inStore: it is parked at the warehouse and assigned to a person.
 */
const heldBy = (ownerId: number): AssetChanges => ({ ownerId, status: "assigned" });
/**
 * Without a serial number the key is present but undefined. It is dropped when the asset is
 * drafted, and the record holds null.
 */
const made = (brand: string, model: string, serialNumber?: string) => ({ brand, model, serialNumber });

/**
 * What a piece leaves out comes from its category and then its type. The till takes 60 months from
 * its category, while the accounting laptop takes 36 from the type, as its category sets none. The
 * cold room’s own 120 months win over the 84 of its type. A warranty follows the same path: the
 * drinks cabinet gets 24 months from its category, counted from its purchase. References depend on
 * this table too, through the prefix and padding of each type, and other demo data and tests look
 * up its codes and uids, so a renamed entry can break them.
 */
const fleet: DemoType[] = [
  {
    name: "Matériel général",
    code: "GENERAL",
    description: "Tout bien qui n’entre dans aucune autre famille.",
    isDefault: true,
    categories: [
      {
        name: "Énergie et sécurité",
        code: "ENERGIE",
        maintenanceRequired: true,
        maintenanceFrequencyDays: 365,
        things: [
          [
            "groupe",
            "Groupe électrogène 5 kVA",
            1120,
            3_900_000,
            { ...made("Voltara", "GE 5000", "VT-50-7731"), conditionStatus: "average" },
          ],
          [
            "solaire",
            "Kit solaire 1,2 kW et batteries",
            350,
            5_400_000,
            { ...made("Masoandro", "KS 1200"), usefulLifeMonths: 120 },
          ],
          ["cameras", "Caméras de surveillance", 300, 980_000, made("Vigilo", "Kit 4 HD")],
        ],
      },
      {
        name: "Manutention",
        code: "MANUT",
        things: [
          ["transpalette", "Transpalette manuel 2 t", 980, 1_350_000, { ...made("Levko", "TP 20"), ...inStore }],
          [
            "diable",
            "Diable de livraison",
            1300,
            180_000,
            { ...inStore, conditionStatus: "average", status: "available" },
          ],
        ],
      },
    ],
  },
  {
    name: "Froid",
    code: "FROID",
    description: "Vitrines, congélateurs et chambres froides.",
    codePrefix: "FRD",
    nextNumberPadding: 3,
    defaultUsefulLifeMonths: 84,
    maintenanceRequired: true,
    warrantyActive: true,
    categories: [
      {
        name: "Vitrines réfrigérées",
        code: "VITRINE",
        defaultWarrantyMonths: 24,
        things: [
          [
            "vitrine",
            "Vitrine réfrigérée 2 m",
            1460,
            6_800_000,
            {
              ...made("Frigelis", "VR 200", "FG-200-04417"),
              description: "Produits laitiers et charcuterie, face à l’entrée.",
            },
          ],
          ["armoire-boissons", "Armoire à boissons", 610, 2_450_000, made("Frigelis", "AB 380", "FG-380-11902")],
        ],
      },
      {
        name: "Congélateurs",
        code: "CONGEL",
        defaultWarrantyMonths: 12,
        things: [
          [
            "congelateur",
            "Congélateur coffre 400 L",
            1700,
            2_100_000,
            { ...made("Polarys", "CC 400", "PL-88214"), conditionStatus: "bad", status: "broken" },
          ],
          ["congelateur-glaces", "Congélateur à glaces", 200, 1_850_000, made("Polarys", "CG 250", "PL-97530")],
          [
            "chambre-froide",
            "Chambre froide 6 m³",
            820,
            14_500_000,
            { ...made("Frigelis", "CF 6"), ...inStore, usefulLifeMonths: 120 },
          ],
        ],
      },
    ],
  },
  {
    name: "Informatique et caisse",
    code: "INFO",
    description: "Ordinateurs, téléphones et matériel d’encaissement.",
    codePrefix: "INF",
    nextNumberPadding: 3,
    linkedType: "it",
    defaultUsefulLifeMonths: 36,
    defaultResidualValueRate: 0,
    qrRequired: true,
    warrantyActive: true,
    categories: [
      {
        name: "Encaissement",
        code: "CAISSE",
        defaultDepreciationMonths: 60,
        defaultWarrantyMonths: 12,
        things: [
          ["caisse", "Caisse tactile", 900, 2_700_000, made("Tactilo", "T15", "TC-15-20988")],
          [
            "imprimante-tickets",
            "Imprimante à tickets",
            900,
            420_000,
            { ...made("Tactilo", "P80"), conditionStatus: "average", status: "repair" },
          ],
          ["douchette", "Lecteur de codes-barres", 420, 190_000, made("Tactilo", "S2")],
          [
            "balance",
            "Balance poids-prix 30 kg",
            1050,
            650_000,
            { ...made("Mizana", "BP 30", "MZ-30-5126"), maintenanceFrequencyDays: 365 },
          ],
        ],
      },
      {
        name: "Ordinateurs et téléphones",
        code: "ORDI",
        defaultWarrantyMonths: 12,
        things: [
          [
            "portable",
            "Ordinateur portable de la comptabilité",
            760,
            3_200_000,
            { ...made("Nordia", "Pro 14", "ND14-662091"), ...heldBy(demo.tiana) },
          ],
          [
            "tablette",
            "Tablette d’inventaire",
            130,
            890_000,
            { ...made("Nordia", "Tab 10", "NDT-104477"), ...heldBy(demo.noro), ...inStore },
          ],
          [
            "telephone",
            "Téléphone des commandes",
            45,
            560_000,
            { ...made("Nordia", "M5", "NDM-550183"), ...heldBy(demo.hanta) },
          ],
          [
            "ancien-ordinateur",
            "Ancien ordinateur de bureau",
            2100,
            1_600_000,
            { ...inStore, conditionStatus: "out_of_service", status: "out_of_service" },
          ],
          ["routeur", "Routeur 4G", 500, 240_000, made("Linkeo", "R4")],
        ],
      },
    ],
  },
  {
    name: "Mobilier",
    code: "MOBILIER",
    description: "Agencement de la boutique et de l’entrepôt.",
    codePrefix: "MOB",
    nextNumberPadding: 3,
    linkedType: "furniture",
    defaultUsefulLifeMonths: 120,
    assignable: false,
    categories: [
      {
        name: "Rayonnages",
        code: "RAYON",
        things: [
          ["gondoles", "Gondoles centrales", 1820, 2_880_000, { stockTracking: true, stockQuantity: 6 }],
          ["etageres", "Étagères murales en palissandre", 1820, 1_750_000],
          ["racks", "Racks à palettes", 980, 3_600_000, { ...inStore, stockTracking: true, stockQuantity: 4 }],
          ["presentoir", "Présentoir à fruits et légumes", 20, 480_000],
        ],
      },
      {
        name: "Comptoir et bureau",
        code: "BUREAU",
        things: [
          ["comptoir", "Comptoir de caisse", 1820, 1_400_000, { conditionStatus: "average" }],
          ["coffre", "Coffre-fort", 1500, 1_150_000, made("Fortis", "C45", "FT-45-0932")],
          ["enseigne", "Enseigne lumineuse", 680, 1_250_000, { usefulLifeMonths: 60, status: "maintenance" }],
          [
            "paniers",
            "Paniers de courses",
            240,
            300_000,
            { usefulLifeMonths: 24, status: "stock", stockTracking: true, stockQuantity: 25 },
          ],
        ],
      },
    ],
  },
  {
    name: "Véhicules",
    code: "VEHICULE",
    description: "Approvisionnement et livraisons.",
    codePrefix: "VEH",
    nextNumberPadding: 3,
    linkedType: "vehicle",
    defaultDepreciationMethod: "declining",
    defaultUsefulLifeMonths: 72,
    defaultResidualValueRate: 15,
    maintenanceRequired: true,
    categories: [
      {
        name: "Livraison",
        code: "LIVRAISON",
        maintenanceRequired: true,
        documentRequired: true,
        things: [
          [
            "camionnette",
            "Camionnette de livraison",
            1280,
            38_000_000,
            {
              ...made("Rovana", "Cargo 1.5", "RV15C0048213"),
              ...inStore,
              ...heldBy(demo.mamy),
              vehiclePlate: "4821 TBE",
              maintenanceFrequencyDays: 180,
            },
          ],
          [
            "scooter",
            "Scooter de livraison",
            540,
            5_200_000,
            { ...made("Kintana", "125 City", "KN125-77310"), vehiclePlate: "0937 TCA" },
          ],
          ["velo", "Vélo cargo", 400, 950_000, { status: "available" }],
        ],
      },
    ],
  },
];

/** The grocery’s equipment, each piece registered and booked on the day it was bought. */
export const assetsDemo: DemoData = (store) => {
  // Every record below goes to the grocery’s workspace through this accessor.
  const own = ownedBy(store, demo.epicerie);
  // The categories are taken out so that they aren’t stored as a field of the type. The two nested
  // flatMap calls bring the pieces of all types into one list, which is what allows a sort across
  // types later.
  const things = fleet.flatMap(({ categories, isDefault = false, ...type }, index) => {
    // Defaults come first, so the table’s values replace them. Positions go up in tens from 10:
    // the general type is 10, the second 20 and the vehicles, fifth, 50.
    const typeId = own(assetTypes).add({ ...assetTypeDefaults, ...type, order: (index + 1) * 10, isDefault }).id;
    return categories.flatMap(({ things, ...category }) => {
      // A category takes the default mark from its type, so both categories of the general type
      // carry it. The things were taken out above and aren’t stored with it.
      const categoryId = own(assetCategories).add({ ...assetCategoryDefaults, ...category, typeId, isDefault }).id;
      return things.map(([uid, name, age, purchasePrice, details]) => {
        // A piece bought less than 180 days ago is new: the phone at 45 days is, the ice cream
        // freezer at 200 is good. This replaces the general default of new and active, and the
        // details of a piece can replace it in turn.
        const state: AssetChanges = { conditionStatus: age < 180 ? "new" : "good", status: "in_service" };
        // The cut keeps the date alone, ten characters such as 2026-01-15, and drops the time.
        const purchase = { purchaseDate: daysAgo(age).slice(0, 10), purchasePrice };
        // The uid and the age stay outside the input, as they aren’t fields an asset’s input may
        // hold: one is passed on separately and the other serves the sort and the timestamp.
        // Details are spread last, so a piece can replace its place, condition or status, as the
        // broken chest freezer does.
        return {
          uid,
          age,
          input: { name, typeId, categoryId, locationId: demo.boutique, ...state, ...purchase, ...details },
        };
      });
    });
  });
  // Oldest first, so that ids and the numbers in references follow the order of purchase, as they
  // would in a register kept over the years. The old desktop computer, at 2100 days, comes first.
  // Pieces of the same age, such as the shelving and the counter at 1820, keep the order of the
  // table.
  for (const { uid, age, input } of things.sort((one, other) => other.age - one.age)) {
    // The purchase date is passed as the day of registration. Without it the references would be
    // numbered on today’s date and the first figures recorded for today.
    const { id } = addAsset(own, input, input.purchaseDate, uid);
    // Registration stamps the present moment on each piece. Setting the time back spreads the
    // pieces out in the asset list, which is ordered by last update unless asked otherwise. The
    // record is changed directly, because changeAsset would stamp the present again.
    own(assets).change(id, { updatedAt: daysAgo(age) });
  }
};
