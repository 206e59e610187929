/** The address of an asset’s page: its overview, or the tab of this segment. */
export const assetPagePath = (uid: string, segment = "") =>
  `/espace/assets/${encodeURIComponent(uid)}${segment && `/${segment}`}`;
