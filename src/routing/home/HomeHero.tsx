import { ArrowRight, Check } from "lucide-react";
import { apiUrl } from "@/core/api/transport/apiUrl";
import { Image } from "@/core/navigation/Image";
import { ApplicationsLink } from "./ApplicationsLink";
import { EspacesLink } from "./EspacesLink";

/** In the dark colours of the theme whatever its setting, for the picture lies under a dark veil. */
export const HomeHero = ({ moduleCount }: { moduleCount: number }) => (
  <section className="dark relative isolate grid min-h-[88dvh] items-center bg-canvas text-ink">
    <Image
      src="/images/brevantil-hero.webp"
      alt="Les applications d’un espace Brevantil, chacune avec son interrupteur"
      fill
      priority
      className="-z-20 object-cover landscape:object-left"
    />
    <div className="absolute inset-0 -z-10 bg-canvas/85 lg:bg-transparent lg:bg-linear-to-r lg:from-40% lg:from-canvas lg:to-70% lg:to-transparent" />
    <div className="mx-auto flex w-full max-w-300 flex-col gap-6 px-4 py-16 sm:px-6">
      <Image src="/logos/logo-claire.svg" alt="Brevantil Logo" width={240} height={80} className="-ml-1" />
      <h1 className="max-w-2xl text-balance font-semibold text-3xl sm:text-4xl">
        Une plateforme, plusieurs applications pour organiser vos activités de bout en bout.
      </h1>
      <p className="max-w-xl text-lg text-pretty">
        Un CV à écrire, une boutique à tenir : choisissez l’application qu’il vous faut.
      </p>
      <div className="flex flex-wrap gap-3 max-sm:flex-col">
        <ApplicationsLink className="btn-principal">
          Découvrir les applications
          <ArrowRight size={20} strokeWidth={1.75} aria-hidden />
        </ApplicationsLink>
        <EspacesLink className="btn-blanc" />
        <a href={apiUrl("/android/releases/latest/download")} className="btn-discret">
          Télécharger pour Android
        </a>
      </div>
      <ul className="flex flex-wrap gap-x-6 gap-y-2 text-sm">
        {[`${moduleCount} applications publiées`, "Un seul compte", "Des modules activables"].map((proof) => (
          <li key={proof} className="flex items-center gap-2">
            <Check size={18} strokeWidth={1.75} aria-hidden className="text-accent" />
            {proof}
          </li>
        ))}
      </ul>
    </div>
  </section>
);
