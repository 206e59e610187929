import { defaultSectionTitles, isKnownSectionKey } from "@/documents/records/sectionKeys";

/** Names a part of a CV by its place in what is saved, such as "content.experiences" or "layout.margins.top". */
export const describeCvPart = (path: string) => {
  const [part, key] = path.split(".");
  if (part !== "content") return "la mise en page";
  return isKnownSectionKey(key) ? `la section « ${defaultSectionTitles[key]} »` : "vos informations";
};
