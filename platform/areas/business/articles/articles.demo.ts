/*
 * Fills the demo grocery with units, categories and products, all described by the tables below.
 * It goes through addUnit, addCategory and addArticle, so the last two apply the same checks to
 * the demo as to a request. Order matters: units come first because products look them up by code,
 * and a parent shelf comes before its children. The partners must be stored already, which the
 * business area ensures by listing partnersDemo before articlesDemo.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { type Own, ownedBy } from "@platform/core/own";
import type { ArticleType, ProductCategory } from "@/business/references/records/article";
import { emptyProductCatalog } from "@/business/references/records/articleCatalog";
import { partners } from "../partenaires/partnerRecords";
import { categories, units } from "./articleRecords";
import { addArticle } from "./articles";
import { addCategory, archiveCategory } from "./categories";
import { addUnit } from "./units";

/**
 * The keys are the unit codes that a product row may use: Product takes its unit type from them,
 * so a mistyped code fails to compile.
 */
const unitNames = {
  U: "Unité",
  KG: "Kilogramme",
  SAC: "Sac",
  PAQ: "Paquet",
  BTL: "Bouteille",
  BTE: "Boîte",
  FORFAIT: "Forfait",
};

/** Prices in ariary. */
type Product = [name: string, sku: string, unit: keyof typeof unitNames, sale: number, cost: number, minStock: number];

/**
 * A shelf becomes one category, and its optional fields apply to all of its products.
 */
type Shelf = {
  code: string;
  name: string;
  /**
   * The code of another shelf, which must stand earlier in the list.
   */
  parent?: string;
  /**
   * When it is left out, addCategory falls back to "custom".
   */
  categoryType?: ProductCategory["categoryType"];
  /**
   * When it is left out, the products are "stockable".
   */
  articleType?: ArticleType;
  /** The reference of the partner who supplies it. */
  supplier?: string;
  products: Product[];
};

/**
 * The position in this list is part of the barcodes, so a shelf inserted in the middle changes the
 * codes of all products on the shelves after it. A shelf without products, such as ALIMENTATION,
 * still takes a number.
 */
const shelves: Shelf[] = [
  { code: "ALIMENTATION", name: "Alimentation", products: [] },
  {
    code: "EPICERIE",
    supplier: "SUP-0002",
    name: "Épicerie",
    parent: "ALIMENTATION",
    products: [
      ["Riz Makalioka 5 kg", "RIZ-MAK-5", "SAC", 19_500, 16_000, 20],
      ["Riz rouge 5 kg", "RIZ-ROU-5", "SAC", 18_500, 15_000, 15],
      ["Riz blanc 25 kg", "RIZ-BLA-25", "SAC", 82_000, 71_000, 8],
      ["Huile de soja 1 L", "HUI-SOJ-1", "BTL", 9_800, 8_200, 24],
      ["Huile d’arachide 1 L", "HUI-ARA-1", "BTL", 12_500, 10_200, 12],
      ["Sucre roux 1 kg", "SUC-ROU-1", "PAQ", 4_800, 3_900, 20],
      ["Sucre blanc 1 kg", "SUC-BLA-1", "PAQ", 5_200, 4_300, 20],
      ["Sel fin iodé 500 g", "SEL-FIN-500", "PAQ", 900, 600, 15],
      ["Farine de blé 1 kg", "FAR-BLE-1", "PAQ", 4_400, 3_500, 20],
      ["Spaghettis 500 g", "PAT-SPA-500", "PAQ", 3_500, 2_700, 20],
      ["Nouilles instantanées au poulet", "NOU-POU-70", "PAQ", 1_000, 700, 40],
      ["Haricots blancs au détail", "HAR-BLA-KG", "KG", 5_600, 4_400, 10],
      ["Lentilles au détail", "LEN-VRA-KG", "KG", 6_200, 4_900, 10],
      ["Pois du Cap au détail", "POI-CAP-KG", "KG", 6_800, 5_300, 10],
      ["Sardines à l’huile 125 g", "SAR-HUI-125", "BTE", 4_200, 3_300, 24],
      ["Concentré de tomate 70 g", "TOM-CON-70", "BTE", 1_200, 850, 30],
      ["Lait concentré sucré 390 g", "LAI-CON-390", "BTE", 5_500, 4_400, 24],
      ["Lait en poudre 400 g", "LAI-POU-400", "BTE", 21_000, 17_500, 8],
    ],
  },
  {
    code: "EPICES",
    supplier: "SUP-0003",
    name: "Épices et condiments",
    parent: "EPICERIE",
    products: [
      ["Vanille de Sambava, 3 gousses", "VAN-SAM-3", "PAQ", 15_000, 9_500, 6],
      ["Poivre noir en grains 100 g", "POI-NOI-100", "PAQ", 4_500, 3_000, 8],
      ["Poivre sauvage voatsiperifery 50 g", "POI-VOA-50", "PAQ", 12_000, 8_000, 5],
      ["Curcuma moulu 100 g", "CUR-MOU-100", "PAQ", 2_500, 1_600, 8],
      ["Sakay, pâte de piment 200 g", "SAK-PIM-200", "U", 5_000, 3_400, 8],
      ["Vinaigre blanc 50 cl", "VIN-BLA-50", "BTL", 2_200, 1_500, 10],
    ],
  },
  {
    code: "DOUCEURS",
    supplier: "SUP-0002",
    name: "Biscuits et douceurs",
    parent: "ALIMENTATION",
    products: [
      ["Chocolat noir du Sambirano 75 g", "CHO-NOI-75", "U", 7_500, 5_600, 12],
      ["Biscuits au beurre 150 g", "BIS-BEU-150", "PAQ", 2_400, 1_700, 24],
      ["Miel de litchi 500 g", "MIE-LIT-500", "U", 14_000, 10_000, 6],
      ["Confiture de goyave 370 g", "CON-GOY-370", "U", 8_500, 6_200, 6],
      ["Cacahuètes grillées 100 g", "CAC-GRI-100", "PAQ", 1_500, 950, 20],
      ["Chips de banane 80 g", "CHI-BAN-80", "PAQ", 2_000, 1_300, 20],
    ],
  },
  {
    code: "FRAIS",
    supplier: "SUP-0004",
    name: "Produits frais",
    parent: "ALIMENTATION",
    articleType: "consumable",
    products: [
      ["Œufs frais, boîte de 12", "OEU-FRA-12", "BTE", 9_600, 7_800, 10],
      ["Yaourt nature 100 g", "YAO-NAT-100", "U", 1_200, 850, 24],
      ["Beurre doux 200 g", "BEU-DOU-200", "U", 11_500, 9_200, 8],
      ["Fromage d’Antsirabe 250 g", "FRO-ANT-250", "U", 10_500, 8_000, 6],
      ["Lait entier 1 L", "LAI-ENT-1", "BTL", 5_800, 4_600, 12],
    ],
  },
  {
    code: "BOISSONS",
    supplier: "SUP-0005",
    name: "Boissons",
    products: [
      ["Eau de source 1,5 L", "EAU-SOU-150", "BTL", 2_500, 1_800, 48],
      ["Eau gazeuse 1 L", "EAU-GAZ-1", "BTL", 3_200, 2_400, 24],
      ["Limonade 1,5 L", "LIM-NAT-150", "BTL", 5_000, 3_900, 24],
      ["Jus de litchi 1 L", "JUS-LIT-1", "BTL", 7_500, 5_700, 12],
      ["Jus d’ananas 1 L", "JUS-ANA-1", "BTL", 7_000, 5_300, 12],
      ["Sirop de grenadelle 75 cl", "SIR-GRE-75", "BTL", 9_000, 6_800, 6],
      ["Bière blonde 65 cl", "BIE-BLO-65", "BTL", 4_500, 3_600, 40],
      ["Café moulu 250 g", "CAF-MOU-250", "PAQ", 8_500, 6_400, 12],
      ["Thé noir de Sahambavy, 25 sachets", "THE-NOI-25", "BTE", 4_800, 3_400, 10],
    ],
  },
  {
    code: "ENTRETIEN",
    supplier: "SUP-0006",
    name: "Entretien",
    products: [
      ["Savon de ménage 400 g", "SAV-MEN-400", "U", 2_800, 2_000, 30],
      ["Lessive en poudre 1 kg", "LES-POU-1", "PAQ", 8_900, 7_000, 12],
      ["Eau de Javel 1 L", "JAV-EAU-1", "BTL", 3_800, 2_700, 10],
      ["Liquide vaisselle 500 ml", "LIQ-VAI-500", "BTL", 5_400, 4_000, 10],
      ["Éponges, lot de 3", "EPO-LOT-3", "PAQ", 2_200, 1_400, 10],
    ],
  },
  {
    code: "HYGIENE",
    supplier: "SUP-0006",
    name: "Hygiène",
    products: [
      ["Savonnette à l’ylang-ylang 100 g", "SAV-YLA-100", "U", 2_500, 1_700, 20],
      ["Dentifrice à la menthe 75 ml", "DEN-MEN-75", "U", 4_200, 3_100, 12],
      ["Papier hygiénique, 4 rouleaux", "PAP-HYG-4", "PAQ", 5_600, 4_200, 15],
      ["Shampooing à la coco 250 ml", "SHA-COC-250", "BTL", 8_200, 6_100, 6],
    ],
  },
  {
    code: "BAZAR",
    supplier: "SUP-0002",
    name: "Bazar",
    categoryType: "imported",
    products: [
      ["Bougies, paquet de 6", "BOU-PAQ-6", "PAQ", 3_600, 2_600, 20],
      ["Allumettes, 10 boîtes", "ALL-BTE-10", "PAQ", 1_800, 1_200, 15],
      ["Piles AA, lot de 4", "PIL-AA-4", "PAQ", 4_800, 3_300, 10],
      ["Charbon de bois 10 kg", "CHA-BOI-10", "SAC", 16_000, 12_500, 8],
      ["Panier en raphia", "PAN-RAP-M", "U", 12_000, 7_500, 4],
    ],
  },
  {
    code: "SERVICES",
    name: "Services",
    categoryType: "system",
    articleType: "service",
    products: [
      ["Livraison en ville", "LIV-VILLE", "FORFAIT", 5_000, 3_000, 0],
      ["Préparation d’un panier cadeau", "PAN-CADEAU", "FORFAIT", 8_000, 2_500, 0],
    ],
  },
];

export const articlesDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  // A ratio of 1 and no category leave each unit standing on its own, with no conversion between
  // them.
  for (const [code, name] of Object.entries(unitNames)) addUnit(own, { code, name, category: null, ratio: 1 });
  // Shelf numbers start at 1, so EPICERIE, second in the list, gets number 2.
  shelves.forEach((shelf, index) => void addShelf(own, shelf, index + 1));
  // The category is created active and then archived, which gives the demo an example of one that
  // can no longer be chosen for a product.
  archiveCategory(
    own,
    addCategory(own, { code: "FETES", name: "Articles de fête", description: null, parentId: null }),
  );
};

const addShelf = (own: Own, shelf: Shelf, shelfNumber: number) => {
  const { code, name, parent, categoryType, articleType = "stockable", supplier, products } = shelf;
  // A parent code that matches no category gives null, so a shelf listed before its parent would
  // silently end up at the top level.
  const parentId = own(categories).find({ code: parent })?.categoryId ?? null;
  // The type is a separate argument because it is not part of the payload; this is how SERVICES
  // becomes a system category, which the routes then refuse to change.
  const { categoryId } = addCategory(own, { code, name, description: null, parentId }, categoryType);
  // A reference that finds no partner raises no error: the products are then stored with an empty
  // list of suppliers.
  const partner = supplier ? own(partners).find({ reference: supplier }) : undefined;
  // The cost price serves twice, as the article's own cost and as the purchase price of its
  // supplier, who is marked as preferred.
  products.forEach(([name, sku, unit, salePrice, costPrice, minStock], index) => {
    // A SKU used twice in the tables is refused by checkArticle, which stops the loading of the
    // demo. Services get no barcode; for the others, shelf number times 100 plus the position
    // keeps codes apart as long as a shelf has at most 100 products.
    addArticle(own, {
      name,
      sku,
      reference: null,
      barcode: articleType === "service" ? null : inStoreBarcode(shelfNumber * 100 + index + 1),
      categoryId,
      unitId: own(units).find({ code: unit })?.id,
      articleType,
      salePrice,
      costPrice,
      saleDescription: null,
      purchaseDescription: null,
      active: true,
      minStock,
      catalog: {
        ...emptyProductCatalog(articleType),
        suppliers: partner
          ? [{ partnerId: partner.id, supplierSku: null, purchasePrice: costPrice, leadTimeDays: 3, preferred: true }]
          : [],
      },
    });
  });
};

/** An EAN-13 under the prefix 200, which is kept for a shop's own use and so names nobody's real product. */
const inStoreBarcode = (itemNumber: number) => {
  // Six fixed digits and six padded ones make the twelve that come before the check digit. The
  // first product of shelf 2 is item 201, which gives 200261000201.
  const digits = `200261${String(itemNumber).padStart(6, "0")}`;
  // Digits at even indexes count once and those at odd indexes three times. For 200261000201 that
  // is 2 + 6 + 6 + 3 + 6 + 3 = 26.
  const sum = [...digits].reduce((total, digit, index) => total + Number(digit) * (index % 2 ? 3 : 1), 0);
  // The check digit brings the sum up to a multiple of ten: 26 needs 4, so the code is
  // 2002610002014. The outer remainder turns 10 into 0 when the sum is a multiple of ten already.
  return `${digits}${(10 - (sum % 10)) % 10}`;
};
