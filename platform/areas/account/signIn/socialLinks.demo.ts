import type { DemoData } from "@platform/core/area";
import { socialLinks } from "./socialSignIn";

export const socialLinksDemo: DemoData = (store) => {
  const links = store(socialLinks);
  links.add({ provider: "google", subject: "google-hanta", email: "hanta@brevantil.test", utilisateurId: 1 });
  links.add({ provider: "google", subject: "google-noro", email: "noro@brevantil.test", utilisateurId: 4 });
  links.add({ provider: "facebook", subject: "facebook-noro", email: "noro@brevantil.test", utilisateurId: 4 });
  links.add({ provider: "facebook", subject: "facebook-mamy", email: "mamy@brevantil.test", utilisateurId: 3 });
};
