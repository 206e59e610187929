type Numbering = { codePrefix?: string | null; nextNumberPadding?: number | null };

/** The start of the references of a day (YYYY-MM-DD), before their number. The prefix may hold date tokens. */
export const assetReferenceStem = ({ codePrefix }: Numbering, day: string) =>
  `${codePrefix ?? "AST"}-{YYYY}`
    .replaceAll("{YYYY}", day.slice(0, 4))
    .replaceAll("{YY}", day.slice(2, 4))
    .replaceAll("{MM}", day.slice(5, 7))
    .replaceAll("{DD}", day.slice(8, 10));

export const assetReference = (type: Numbering, day: string, number: number) =>
  `${assetReferenceStem(type, day)}-{NUMBER}`.replaceAll(
    "{NUMBER}",
    String(number).padStart(type.nextNumberPadding ?? 5, "0"),
  );

/** The form of the reference that an asset of this type gets on a day. The server assigns the number. */
export const assetReferencePreview = (type: Numbering | undefined, day: string) =>
  type ? assetReference(type, day, 1) : "Sélectionnez un type";
