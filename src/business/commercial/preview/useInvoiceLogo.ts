import { useState } from "react";
import { readPreference, writePreference } from "@/core/shell/preferences";
import { readFileAsBase64 } from "@/core/shell/saveFile";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";

const logoKey = "facturation:invoice-logo";
const ownerKey = "facturation:invoice-logo-espace";

/** The device keeps one logo, which never shows on another workspace’s documents. One without an owner shows on all. */
const readLogo = (espaceId: string) =>
  (readPreference(ownerKey) ?? espaceId) === espaceId ? readPreference(logoKey) : null;

const forgetLogo = () => {
  writePreference(logoKey, null);
  writePreference(ownerKey, null);
};

/** The data URL of the logo that the active workspace prints on its documents. */
export const useInvoiceLogo = () => {
  const espaceId = String(useEspaceActive().contexte?.espace.espaceId);
  const [held, setHeld] = useState(() => ({ espaceId, logo: readLogo(espaceId) }));

  return {
    logo: held.espaceId === espaceId ? held.logo : readLogo(espaceId),
    /** Rejects when the device refuses to store the picture, which then shows for this visit only. */
    save: async (picture: Blob) => {
      const logo = `data:${picture.type};base64,${await readFileAsBase64(picture)}`;
      setHeld({ espaceId, logo });
      // In this order, so that a refused write never leaves a logo under the wrong owner.
      localStorage.removeItem(logoKey);
      localStorage.setItem(ownerKey, espaceId);
      localStorage.setItem(logoKey, logo);
    },
    remove: () => {
      setHeld({ espaceId, logo: null });
      forgetLogo();
    },
  };
};
