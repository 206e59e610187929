/*
 * Gives three demo accounts their social links. One of them holds both a Google and a Facebook
 * link, which the rules allow: an account may have one link for each provider.
 */
import type { DemoData } from "@platform/core/area";
import { demo } from "@platform/core/demo";
import { socialLinks } from "./socialSignIn";

export const socialLinksDemo: DemoData = (store) => {
  const links = store(socialLinks);
  links.add({ provider: "google", subject: "google-hanta", email: "hanta@brevantil.test", utilisateurId: demo.hanta });
  links.add({ provider: "google", subject: "google-noro", email: "noro@brevantil.test", utilisateurId: demo.noro });
  links.add({ provider: "facebook", subject: "facebook-noro", email: "noro@brevantil.test", utilisateurId: demo.noro });
  links.add({ provider: "facebook", subject: "facebook-mamy", email: "mamy@brevantil.test", utilisateurId: demo.mamy });
};
