import type { ModuleKey } from "@/core/records/moduleKeys";

type Titled = { title: string; description: string };
type Action = { label: string; link: string };

export type ModuleFeature = Titled & { details: string[] };
export type ModuleFeatureGroup = Titled & { features: ModuleFeature[] };

/** A page of the module whose picture stands in `public/catalogue/modules/<moduleKey>/<id>.webp`. */
export type ModuleLandingScreen = { id: string; label: string; route: string };

/** The content of a module’s landing page. */
export type ModuleLandingConfig = {
  moduleKey: ModuleKey;
  /** The head of the presentation inside a workspace. */
  page: { titre: string; infos: string };
  category: string;
  title: string;
  headline: string;
  description: string;
  primaryAction: Action;
  secondaryAction: Action;
  proofs: { value: string; label: string }[];
  /** At most four. */
  screens: ModuleLandingScreen[];
  featuresLabel: string;
  featuresTitle: string;
  featuresDescription: string;
  features: ModuleFeatureGroup[];
  spotlight: Titled & { label: string; points: string[] };
  processLabel: string;
  processTitle: string;
  processDescription: string;
  steps: Titled[];
  /** This text and the next two are shown with `connections`, where there are any. */
  connectionsLabel: string;
  connectionsTitle: string;
  connectionsDescription: string;
  connections: (Titled & { moduleKey: ModuleKey })[];
  cta: Titled & Action;
  seoTitle: string;
  seoDescription: string;
};
