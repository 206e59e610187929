import { Image } from "@/core/navigation/Image";
import { HomeSection } from "./HomeSection";

export const HomeOrigin = () => (
  <HomeSection
    label="Notre raison d’être"
    title="Des outils professionnels que chacun comprend."
    text="Brevantil met à la portée de chaque activité des outils compréhensibles, accessibles et adaptables."
  >
    <div className="flex items-center gap-x-16 gap-y-8 max-[801px]:flex-col max-[801px]:items-start">
      <figure className="w-full shrink-0 min-[801px]:w-[42vw] min-[801px]:max-w-lg">
        <Image
          src="/images/brevantil-portrait.webp"
          alt="La vue d’ensemble d’un espace Brevantil sur un téléphone"
          width={1122}
          height={1402}
          loading="lazy"
          className="h-auto w-full rounded-card"
        />
        <figcaption className="mt-2 text-muted text-sm">Un espace de travail, ouvert sur un téléphone.</figcaption>
      </figure>
      <p className="text-balance font-semibold text-xl">Accès, espaces et applications dans un seul environnement.</p>
    </div>
  </HomeSection>
);
