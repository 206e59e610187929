import type { ModuleFeatureGroup } from "./ModuleLandingConfig";

const shown = 6;

/** The first features of a module, in their groups. */
export const pickLandingFeatures = (groups: ModuleFeatureGroup[]) => {
  let left = shown;
  const picked = groups.map((group) => {
    const features = group.features.slice(0, left);
    left -= features.length;
    return { ...group, features };
  });
  return picked.filter(({ features }) => features.length > 0);
};
