/*
 * Gives the demo grocery three offers, one for each stage that a screen has to show. They go
 * through `addOffer` and `publishOffer`, so they get their slug, company and first date just as a
 * real offer does. The workspace’s record must already be in the store, along with the places that
 * the offers name.
 */
import { espaces } from "@platform/core/accounts";
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { demoPicture } from "@platform/core/demoPicture";
import { ownedBy } from "@platform/core/own";
import { daysAgo } from "@platform/core/time";
import type { RhOfferInput } from "@/modules/rh/records/offer";
import { addOffer, publishOffer } from "./offerRoutes";
import { offers } from "./offers";

/** What most offers of the grocery have in common. */
export const newOffer = {
  companySource: "espace",
  companyName: "",
  location: "Sur site",
  lieuId: demo.boutique,
  city: "Antananarivo",
  countryCode: "MG",
  contractType: "CDI",
  employmentType: "FULL_TIME",
  expiresAt: null,
} satisfies Partial<RhOfferInput>;

/** An offer that is closed, one that is open, and one that is being written. */
export const offersDemo: DemoData = (store) => {
  const own = ownedBy(store, demo.epicerie);
  const espace = store(espaces).require(demo.epicerie);

  const cashier = addOffer(own, espace, {
    ...newOffer,
    title: "Caissière ou caissier",
    contractType: "CDD",
    description:
      "Vos missions : tenir la caisse, accueillir les clients et vérifier le fonds de caisse en fin de journée.\n\nProfil recherché : à l’aise avec les chiffres, souriant et ponctuel.",
  });
  // Published in the past, then closed: closing first would leave it without a date and a slug,
  // and publishing would open it again.
  publishOffer(own, espace, cashier.id, daysAgo(95));
  // Changes the status alone, so the slug and the date of publication remain.
  own(offers).change(cashier.id, { status: "closed" });

  const manager = addOffer(own, espace, {
    ...newOffer,
    title: "Responsable de rayon",
    description:
      "Vos missions :\n• suivre le stock du rayon épicerie et passer les commandes ;\n• installer les promotions de la semaine ;\n• former les nouveaux employés.\n\nProfil recherché : deux ans d’expérience dans le commerce, sens de l’organisation.\n\nConditions : du lundi au samedi, un repas par jour, prime en fin d’année.",
  });
  // The picture is already in the demo’s files, so its address and size are written straight to
  // the offer instead of going through `storePoster`.
  own(offers).change(manager.id, {
    poster: { url: demoPicture(store, "rh", "recrutement-epicerie"), width: 900, height: 1200 },
  });
  // This is the demo’s one open offer, which the tests of the public list look for.
  publishOffer(own, espace, manager.id, daysAgo(16));

  // Stays a draft. With no type of employment, `publishOffer` would refuse it.
  addOffer(own, espace, {
    ...newOffer,
    title: "Livreur à moto",
    location: "En déplacement à Antananarivo",
    lieuId: demo.entrepot,
    contractType: "Prestation de services",
    employmentType: null,
    description: "Vos missions : livrer les commandes des clients du centre-ville, du matin à midi.",
  });
};
