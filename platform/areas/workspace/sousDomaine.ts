/*
 * Derives a free sub-domain from a workspace's name and returns it with its full domain. It only
 * reads the store, so nothing is reserved.
 */
import { espaces } from "@platform/core/accounts";
import { platformDomain } from "@platform/core/platformDomain";
import { Refusal } from "@platform/core/refusal";
import type { Store } from "@platform/core/store";
import { isTenantLabel } from "@/core/records/tenantLabel";
import { withoutAccents } from "@/core/values/withoutAccents";

/** The web address that a workspace of this name would get: nobody else's, and one that can be opened. */
export const previewSousDomaine = (store: Store, nom: string) => {
  // Trimming comes after the cut at 50 characters, which may leave a space at the end that would
  // become a hyphen. "Café Réseau !" gives "cafe reseau", then "cafe-reseau".
  const words = withoutAccents(nom)
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, " ")
    .slice(0, 50)
    .trim();
  if (!words)
    throw new Refusal(400, "espaceNameCannotGenerateSubdomain", "Ajoutez des lettres ou des chiffres au nom.", {
      fieldErrors: { nom: ["Ce nom ne permet pas de créer une adresse web."] },
    });
  const label = words.replaceAll(" ", "-");
  const wanted = isTenantLabel(label) ? label : `espace-${label}`;
  const taken = store(espaces)
    .all()
    .map((espace) => espace.sousDomaine);
  let sousDomaine = wanted;
  // The number is put after the first choice each time: "cafe-reseau", "cafe-reseau-2", then
  // "cafe-reseau-3".
  for (let count = 2; taken.includes(sousDomaine); count += 1) sousDomaine = `${wanted}-${count}`;
  return { sousDomaine, domaine: `${sousDomaine}.${platformDomain}` };
};
