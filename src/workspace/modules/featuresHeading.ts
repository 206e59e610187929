/** "Fonctionnalités de CRM", "Fonctionnalités d’OCR". */
export const featuresHeading = (moduleName: string) =>
  `Fonctionnalités ${/^[AEIOUÉ]/i.test(moduleName) ? "d’" : "de "}${moduleName}`;
