import { useState } from "react";
import type { ModuleKey } from "@/core/records/moduleKeys";
import { ModuleLandingSection } from "./ModuleLandingSection";
import { moduleScreenSrc } from "./moduleScreenSrc";
import { SectionHeading } from "./SectionHeading";

type ModuleDemoVideoProps = {
  moduleKey: ModuleKey;
  /** The screen shown before the video starts. */
  posterId: string;
};

/** Walks through the module; absent for a module that hasn't been filmed. */
export const ModuleDemoVideo = ({ moduleKey, posterId }: ModuleDemoVideoProps) => {
  const [isMissing, setIsMissing] = useState(false);
  if (isMissing) return null;
  /** The video starts loading when it is created, and can fail before its page is mounted. */
  const noteEarlyFailure = (video: HTMLVideoElement | null) => {
    if (video?.error) setIsMissing(true);
  };
  return (
    <ModuleLandingSection className="flex flex-col gap-6">
      <SectionHeading
        label="Démo de l’interface"
        title="Parcourir l’application"
        description="Parcourez les pages du menu et les vues principales de l’application."
      />
      {/* biome-ignore lint/a11y/useMediaCaption: nothing is said in it. */}
      <video
        ref={noteEarlyFailure}
        controls
        playsInline
        preload="metadata"
        poster={moduleScreenSrc(moduleKey, posterId)}
        src={`/catalogue/modules/${moduleKey}/navigation.webm`}
        aria-label={`Vidéo de navigation du module ${moduleKey}`}
        onError={() => setIsMissing(true)}
        className="aspect-16/10 w-full rounded-card border border-line bg-surface"
      />
    </ModuleLandingSection>
  );
};
