import { Image } from "@/core/navigation/Image";

/** What the film database asks of those who show its data, in its own words. */
export const TmdbAttribution = () => (
  <div className="mt-2 flex flex-wrap items-center gap-2.5 text-xs">
    <a href="https://www.themoviedb.org/" target="_blank" rel="noopener noreferrer" aria-label="TMDB">
      <Image src="/images/tmdb.svg" alt="TMDB" width={66} height={24} className="h-6 max-w-30" />
    </a>
    <span lang="en">This product uses the TMDB API but is not endorsed or certified by TMDB.</span>
  </div>
);
