/*
 * Runs the article, category and media routes against a test platform loaded with demo data,
 * mostly through the same API client that the application uses. Each test starts its own platform
 * and signs in before it calls anything. Where a test must see or prepare what the API would hide
 * or refuse, it reaches into the store through own(). The expected sentences are parts of the
 * refusals' messages, so rewording one of those in the routes breaks a test here.
 */
import { demo } from "@platform/core/demo";
import { startTestPlatform } from "@tests/helpers/platformClient";
import { expect, test } from "vitest";
import { businessReferencesApi as api } from "@/business/references/businessReferencesApi";
import type { ArticlePayload } from "@/business/references/records/article";
import { emptyProductCatalog } from "@/business/references/records/articleCatalog";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { articles, categories } from "./articleRecords";

/**
 * The smallest payload the tests send; they spread it and override just what they are about.
 */
const tea: ArticlePayload = { name: "Thé vert", sku: "THE-VERT", articleType: "stockable", salePrice: 5, costPrice: 3 };
const catalog = emptyProductCatalog();
/**
 * It has no id, so the platform assigns one when the variant is saved.
 */
const variant = (sku: string) => ({
  label: sku,
  sku,
  barcode: null,
  salePrice: 1,
  costPrice: 1,
  attributes: {},
  active: true,
});
/**
 * Points to a partner that does not exist, for the case of an unknown supplier.
 */
const link = { partnerId: 9999, supplierSku: null, purchasePrice: null, leadTimeDays: null, preferred: true };
const create = (article: ArticlePayload) => api.createArticle("inventaire", article, crypto.randomUUID());
/**
 * The latin1 encoding keeps \x89 as the single byte that opens a PNG signature; UTF-8 would write
 * two. The file name goes into the content, so a test can tell which picture it got back.
 */
const png = (name: string) => new File([Buffer.from(`\x89PNG\r\n${name}`, "latin1")], name);

test("an article is found by any of its codes, and once inactive only on demand", async () => {
  (await startTestPlatform()).become("hanta");
  const codes = { reference: "REF-77", barcode: "2009990000019" };
  const created = await api.createArticle("ventes", { ...tea, ...codes }, crypto.randomUUID());
  expect(created).toMatchObject({ categoryId: null, unitId: null, active: true, sellable: true });
  // The article was created under ventes and is searched under crm: both modules work on the same
  // articles.
  for (const code of [tea.sku, ...Object.values(codes)])
    expect(await api.articles("crm", { search: code })).toEqual([created]);

  await api.updateArticle("ventes", created.id, { ...tea, active: false });
  expect(await api.articles("crm", { search: tea.sku })).toEqual([]);
  expect(await api.articles("crm", { search: tea.sku, includeInactive: true })).toHaveLength(1);
});

test("a search finds a category’s products too, after those that have the word in their name", async () => {
  const { become, own } = await startTestPlatform();
  become("hanta");
  const drinks = own()(categories).find({ name: "Boissons" })?.categoryId;
  await create({ ...tea, categoryId: drinks });
  await create({ ...tea, name: "Verres à boissons", sku: "VERRES" });
  const names = (await api.articles("inventaire", { search: "boissons" })).map(({ name }) => name);
  expect(names).toContain("Thé vert");
  // By alphabet "Thé vert" would come before "Verres à boissons", so this order shows that a match
  // in the name wins over one in the category.
  expect(names[0]).toBe("Verres à boissons");
});

// Each row holds one faulty field and the refusal it must cause. The SKU is that of a demo product
// in lower case, which shows that the comparison ignores case.
test.each<[Partial<ArticlePayload>, string]>([
  [{ sku: "riz-mak-5" }, "Un autre produit porte déjà cette référence interne (SKU)."],
  [{ categoryId: 9999 }, "Choisissez une catégorie active de votre espace."],
  [{ unitId: 9999 }, "Choisissez une unité de votre espace."],
  [{ catalog: { ...catalog, suppliers: [link] } }, "Choisissez un fournisseur actif de votre espace."],
  [{ catalog: { ...catalog, details: { ...catalog.details, salesTaxId: 9999 } } }, "Choisissez une taxe active"],
  [{ catalog: emptyProductCatalog("service") }, "ne correspondent pas au type de produit"],
])("an article is refused whole, new or changed (%#)", async (fault, sentence) => {
  const { become, own } = await startTestPlatform();
  become("hanta");
  const { id } = await create(tea);
  // Taken before the refused calls and compared after them, to show that neither the create nor
  // the update stored part of its input.
  const before = own()(articles).all();

  // The name and SKU are new, so the fault from the table is the only reason left for a refusal.
  const refused = { ...tea, name: "Thé blanc", sku: "THE-BLANC", ...fault };
  await expect(create(refused)).rejects.toThrow(sentence);
  await expect(api.updateArticle("inventaire", id, refused)).rejects.toThrow(sentence);
  expect(own()(articles).all()).toEqual(before);
});

test("two active products never get the same barcode, and those that share one already can still be saved", async () => {
  const { become, own } = await startTestPlatform();
  become("hanta");
  const barcode = "3760000000012";
  const [green, black] = [
    { ...tea, barcode },
    { ...tea, name: "Thé noir", sku: "THE-NOIR" },
  ];
  const taken = "« Thé vert » porte déjà ce code-barres.";
  const { id: greenId } = await create(green);
  const { id } = await create(black);
  const change = (changes: Partial<ArticlePayload>) => api.updateArticle("inventaire", id, { ...black, ...changes });
  // The SKU differs from that of the first tea, or the SKU check would answer before the barcode
  // check.
  await expect(create({ ...tea, sku: "THE-BIS", barcode })).rejects.toThrow(taken);
  await expect(change({ barcode })).rejects.toThrow(taken);
  // An inactive product may hold a barcode that is in use; making it active again on the next line
  // is what gets refused.
  await change({ barcode, active: false });
  await expect(change({ barcode })).rejects.toThrow(taken);

  // Writes straight to the store, past checkArticle, to set up two active products that share a
  // barcode. Both can then be saved, since neither changes its code.
  own()(articles).change(id, { active: true });
  await change({ barcode, salePrice: 6 });
  await api.updateArticle("inventaire", greenId, { ...green, salePrice: 6 });
});

test("an update keeps the type, empties a category that it leaves out and replaces the variants as a whole", async () => {
  (await startTestPlatform()).become("hanta");
  const variants = [variant("A"), variant("B")];
  const { id } = await create({ ...tea, categoryId: 2, catalog: { ...catalog, variants } });
  // The default runs only when there is no second variant, and then fails the test at once.
  const [, kept = expect.fail()] = (await api.catalog("inventaire", id)).variants;

  // B keeps its id and gets a new price, A is left out and C comes without an id.
  const update = { ...tea, catalog: { ...catalog, variants: [{ ...kept, salePrice: 9 }, variant("C")] } };
  await api.updateArticle("inventaire", id, update);
  // The same save is sent twice on purpose: C still has no id, and appending instead of replacing
  // would leave two of it.
  await api.updateArticle("inventaire", id, update);
  expect((await api.catalog("inventaire", id)).variants).toMatchObject([{ id: kept.id, salePrice: 9 }, { sku: "C" }]);
  expect(await api.article("inventaire", id)).toMatchObject({ categoryId: null });
  await expect(api.updateArticle("inventaire", id, { ...tea, articleType: "service" })).rejects.toThrow("est fixé");
});

test("the main photo is a picture of the gallery, and a document is served only with the session", async () => {
  (await startTestPlatform()).become("hanta");
  const { id } = await create(tea);
  const readPhoto = async (entity: string) => {
    const url = dodiVozodaraURL(entity, (await api.article("inventaire", id)).imageUrl ?? null);
    return url && (await fetch(url)).text();
  };
  await api.uploadArticlePhoto("inventaire", id, png("face.png"));
  await api.uploadCatalogMedia("inventaire", id, png("dos.png"));
  await api.uploadCatalogMedia("inventaire", id, new File(["%PDF-1.4"], "fiche.pdf"));
  // The name ends in .png but the content is no picture, so the refusal must come from the bytes.
  await expect(api.uploadCatalogMedia("inventaire", id, new File(["<script>"], "a.png"))).rejects.toThrow("format");

  const { media } = await api.catalog("inventaire", id);
  expect(media).toMatchObject([{ isPrimary: true }, { isPrimary: false }, { url: null, fileName: "fiche.pdf" }]);
  const [, back = 0, sheet = 0] = media.map((item) => item.id);
  expect(await (await api.downloadCatalogMedia("inventaire", id, sheet)).text()).toBe("%PDF-1.4");
  await expect(api.makeCatalogMediaPrimary("inventaire", id, sheet)).rejects.toThrow("doit être une image");
  // The picture exists but belongs to another article than number 1, and is answered as if it did
  // not exist.
  await expect(api.deleteCatalogMedia("inventaire", 1, back)).rejects.toThrow("Ce média n’existe pas.");

  await api.makeCatalogMediaPrimary("inventaire", id, back);
  for (const entity of ["inventaire", "articles"]) expect(await readPhoto(entity)).toContain("dos.png");
  await api.deleteCatalogMedia("inventaire", id, back);
  // The first photo is still in the gallery, yet it does not take over when the main one is
  // deleted.
  expect(await readPhoto("articles")).toBeNull();
  expect((await fetch(dodiVozodaraURL("articles", media[1]?.url ?? null) ?? "")).status).toBe(404);
});

test("a category can't move inside itself or below itself, and a system category never changes", async () => {
  (await startTestPlatform()).become("hanta");
  const categories = await api.articleCategories("inventaire");
  const byCode = (code: string) => categories.find((category) => category.code === code) ?? expect.fail(code);
  const food = byCode("ALIMENTATION");
  const moveUnder = (code: string) =>
    api.updateArticleCategory("inventaire", food.categoryId, { ...food, parentId: byCode(code).categoryId });

  // EPICES lies two levels below ALIMENTATION, through EPICERIE, so looking at the direct parent
  // alone would not catch it.
  for (const code of ["ALIMENTATION", "EPICES"]) await expect(moveUnder(code)).rejects.toThrow("dans elle-même");
  await expect(api.archiveArticleCategory("inventaire", byCode("SERVICES").categoryId)).rejects.toThrow("système");
  await expect(api.createArticleCategory("inventaire", food, crypto.randomUUID())).rejects.toThrow(
    "porte déjà ce code",
  );
  expect(await api.articleCategories("inventaire")).toEqual(categories);
  // A move under an unrelated category succeeds, so the refusals above are not a ban on moving
  // this one.
  await moveUnder("BAZAR");
});

test("the rights are those of the module that the path names", async () => {
  const { signIn } = await startTestPlatform();
  const accountant = signIn("tiana");
  // The same user and payload are refused under ventes and accepted under facturation, so the
  // module in the path decides.
  expect(await accountant.call("POST /business-references/ventes/articles", tea)).toBe("403 permissionDenied");
  expect(await accountant.call("POST /business-references/facturation/articles", tea)).toMatchObject(tea);
  expect(await signIn("hanta").call("GET /business-references/rh/articles")).toBe("404 routeNotFound");
  expect(await signIn("hanta", demo.cafe).call("GET /business-references/assets/articles")).toBe(
    "403 moduleAccessDenied",
  );
});
