/*
 * Tells what the platform is for, beside a picture of it on a phone. `HomeSection` puts `text`
 * inside a paragraph, so the emphasised sentence is a `strong` displayed as a block: a `div` or a
 * second `p` would be invalid there.
 */
import { Image } from "@/core/navigation/Image";
import { HomeSection } from "./HomeSection";

/**
 * The picture's width and height give the browser its proportions, so room is kept before the lazy
 * image arrives and the text doesn't jump.
 */
export const HomeOrigin = () => (
  <HomeSection
    label="Notre raison d’être"
    title="Des outils professionnels que chacun comprend."
    text={
      <>
        Brevantil met à la portée de chaque activité des outils compréhensibles, accessibles et adaptables.
        <strong className="mt-6 block border-l-2 border-accent pl-4 text-lg font-semibold text-balance text-ink">
          Accès, espaces et applications dans un seul environnement.
        </strong>
      </>
    }
    className="min-[801px]:flex-row min-[801px]:items-center min-[801px]:justify-between"
  >
    <figure className="min-[801px]:w-[42vw] min-[801px]:max-w-lg min-[801px]:shrink-0">
      <Image
        src="/images/brevantil-portrait.webp"
        alt="La vue d’ensemble d’un espace Brevantil sur un téléphone"
        width={1122}
        height={1402}
        loading="lazy"
        className="h-auto w-full rounded-card"
      />
      <figcaption className="mt-2 text-sm text-muted">Un espace de travail, ouvert sur un téléphone.</figcaption>
    </figure>
  </HomeSection>
);
