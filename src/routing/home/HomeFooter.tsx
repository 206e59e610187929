import type { PropsWithChildren } from "react";
import { Image } from "@/core/navigation/Image";
import { Link } from "@/core/navigation/Link";
import { operator } from "@/ui/page/footer/operator";
import { ApplicationsLink } from "./ApplicationsLink";

/**
 * Shared by `FooterLink` and the `ApplicationsLink` of the first column, which takes no `href` and
 * so can't go through `FooterLink`. The larger padding for coarse pointers makes the lines easier
 * to hit with a finger.
 */
const linkLook = "py-1.5 text-muted hover:text-ink pointer-coarse:py-3";

/** In the dark colours of the theme whatever its setting, like the top of the page. */
export const HomeFooter = ({ hasJobOffers }: { hasJobOffers: boolean }) => (
  <footer className="dark bg-canvas text-ink">
    <div className="mx-auto grid max-w-300 grid-cols-2 gap-8 px-4 py-12 sm:grid-cols-3 sm:px-6 lg:grid-cols-[2fr_1fr_1fr_1fr]">
      <div className="max-lg:col-span-full">
        <Image src="/logos/logo-claire.svg" alt="Brevantil" width={192} height={64} loading="lazy" />
        <p className="mt-2 text-muted">Vos activités, dans un seul environnement.</p>
      </div>
      <FooterColumn title="Explorer">
        <ApplicationsLink className={linkLook}>Applications</ApplicationsLink>
        <FooterLink href="/tarification">Tarification</FooterLink>
        {hasJobOffers && <FooterLink href="/emplois">Offres d’emploi</FooterLink>}
        <FooterLink href="/connexion">Connexion</FooterLink>
      </FooterColumn>
      <FooterColumn title="Informations">
        <FooterLink href="/mentions-legales">Mentions légales</FooterLink>
        <FooterLink href="/politique-confidentialite">Politique de confidentialité</FooterLink>
        <FooterLink href="/conditions-utilisation">Conditions d’utilisation</FooterLink>
      </FooterColumn>
      <FooterColumn title="Contact">
        <FooterLink href={`mailto:${operator.email}`}>{operator.email}</FooterLink>
        <FooterLink href={`tel:${operator.telephone.replaceAll(" ", "")}`}>{operator.telephone}</FooterLink>
        <p className="py-1.5 text-muted">{operator.town}</p>
      </FooterColumn>
      <p className="col-span-full border-line border-t pt-4 text-muted text-sm">
        © {new Date().getFullYear()} {operator.name}. Tous droits réservés.
      </p>
    </div>
  </footer>
);

/**
 * The children are laid out as a column aligned to the start, so each link is only as wide as its
 * text.
 */
const FooterColumn = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <div className="flex flex-col items-start">
    <h2 className="font-semibold">{title}</h2>
    {children}
  </div>
);

/**
 * Takes `mailto:` and `tel:` addresses as well as paths. The phone number loses its spaces in the
 * address only: "01 02 03" would lead to "tel:010203" and still be shown with its spaces.
 */
const FooterLink = ({ href, children }: PropsWithChildren<{ href: string }>) => (
  <Link href={href} className={linkLook}>
    {children}
  </Link>
);
