const messages = new Map(
  Object.entries({
    missingName: "Le nom du produit est obligatoire.",
    missingSku: "La référence interne est obligatoire.",
    missingProductType: "Le type de produit est obligatoire.",
    missingSalePrice: "Le prix de vente est obligatoire.",
    missingCostPrice: "Le coût d’achat est obligatoire.",
    missingMinStock: "Le seuil d’alerte de stock est obligatoire.",
    missingAllowNegativeStock: "Indiquez si le stock négatif est autorisé.",
    missingActive: "Indiquez si le produit est actif.",
    invalidProductType: "Le type de produit n’est pas valide.",
    invalidSalePrice: "Le prix de vente doit être un nombre supérieur ou égal à zéro.",
    invalidCostPrice: "Le coût d’achat doit être un nombre supérieur ou égal à zéro.",
    invalidMinStock: "Le seuil d’alerte doit être supérieur ou égal à zéro.",
    invalidInitialQuantity: "La quantité initiale doit être supérieure ou égale à zéro.",
    invalidAllowNegativeStock: "La valeur du stock négatif doit être Oui ou Non.",
    invalidActive: "La valeur Produit actif doit être Oui ou Non.",
    duplicateSkuInFile: "Cette référence interne apparaît plusieurs fois dans le fichier.",
    inventoryProductSkuAlreadyExists: "Cette référence interne existe déjà dans cet espace.",
    inventoryProductBarcodeAlreadyExists: "Un autre produit actif de l’espace ou du fichier porte ce code-barres.",
    inventoryCategoryNotFound: "La catégorie sélectionnée n’existe plus dans cet espace.",
    inventoryUnitNotFound: "L’unité sélectionnée n’existe plus dans cet espace.",
    missingInitialWarehouse: "Choisissez un dépôt lorsque la quantité initiale est supérieure à zéro.",
    inventoryWarehouseNotFound: "Le dépôt sélectionné n’existe plus ou est archivé.",
    inventoryServiceInitialStockForbidden: "Un service ne peut pas avoir de stock initial.",
  }),
);

/** The sentence for a row’s error code; any other error is shown as it is. */
export const formatProductRowError = (error: string) => messages.get(error) ?? error;
