/*
 * Shows a work's videos in a grid, each under the French name of its kind. An address that may be
 * embedded gets a sandboxed, lazily loaded frame; any other leaves just the video's title as text.
 * Without videos the whole section is absent.
 */
import type { CatalogueWorkDetails } from "../records/workDetails";
import { canEmbedVideo } from "./canEmbedVideo";
import { WorkSection } from "./WorkSection";

/**
 * Kinds missing here are shown as "Extrait", so a new one needs an entry only to get a name of its
 * own.
 */
const kinds: Record<string, string> = { Trailer: "Bande-annonce", Teaser: "Teaser" };

/** Trailers, played by the sites that hold them. */
export const WorkVideos = ({ videos }: Pick<CatalogueWorkDetails, "videos">) =>
  videos.length > 0 && (
    <WorkSection titre="Vidéos en français" aria-label="Vidéos françaises">
      <div className="grid grid-cols-[repeat(auto-fill,minmax(min(400px,100%),1fr))] gap-4">
        {videos.map(({ type, title, embedUrl }) => {
          // Serves both as the heading and as part of the frame's title, which tells several
          // frames apart for screen readers.
          const kind = kinds[type] ?? "Extrait";
          return (
            <div key={embedUrl} className="flex flex-col gap-2">
              <h3 className="font-semibold">{kind}</h3>
              {canEmbedVideo(embedUrl) ? (
                <iframe
                  src={embedUrl}
                  title={`${title} — ${kind}, français`}
                  loading="lazy"
                  allow="autoplay; encrypted-media; picture-in-picture; fullscreen"
                  sandbox="allow-scripts allow-same-origin allow-presentation allow-popups"
                  referrerPolicy="strict-origin-when-cross-origin"
                  className="aspect-video w-full rounded-card border border-line bg-line/60"
                />
              ) : (
                <p>{title}</p>
              )}
            </div>
          );
        })}
      </div>
    </WorkSection>
  );
