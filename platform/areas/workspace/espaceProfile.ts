/*
 * Changes a workspace's profile and its two pictures, all through `changeEspace`, which stores the
 * change, audits it, tells the workspace's members and returns the public form. The profile route
 * first settles the currency and the main place, since either can refuse the request.
 */
import { espaces, type StoredEspace } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { recordAudit } from "@platform/core/audit";
import { storePicture } from "@platform/core/http/uploads";
import { Refusal } from "@platform/core/refusal";
import { type EspaceCaller, espaceScopeWith } from "@platform/core/scopes";
import { now } from "@platform/core/time";
import { espaceProfileSchema } from "@/core/records/espaceInputs";
import { parseInput } from "@/core/records/inputs";
import { toEspace } from "./espaces";
import { isCurrencyInUse } from "./isCurrencyInUse";
import { chooseMainLieu } from "./lieux";

/** The name, the address, the currency and the pictures of a workspace. */
export const espaceProfile: Area = ({ patch, put, remove }) => {
  const mayChange = espaceScopeWith("espace.profile.update");

  patch("/espaces", mayChange, (context) => {
    const { own, espace, body } = context;
    // `lieuPrincipalId` is kept apart because the workspace stores the address of that place, not
    // its id.
    const { lieuPrincipalId, ...changes } = parseInput(espaceProfileSchema, body);
    // Sending the present currency again passes even when amounts exist; only a different one is
    // refused. The check precedes `chooseMainLieu`, so a refusal leaves the main place as it was.
    if (changes.devise !== espace.devise && isCurrencyInUse(own)) {
      const message = `La devise ne peut plus changer : des opérations sont déjà enregistrées en ${espace.devise}.`;
      throw new Refusal(409, "espaceCurrencyInUse", message, { fieldErrors: { devise: [message] } });
    }
    const { adresse } = chooseMainLieu(context, lieuPrincipalId);
    return changeEspace(context, { ...changes, adresse });
  });

  for (const picture of ["logo", "cover"] as const) {
    const field = `${picture}Url` as const;
    put(`/espaces/${picture}`, mayChange, (context) =>
      changeEspace(context, { [field]: storePicture(context.store, "compte", context.files[0], picture) }),
    );
    remove(`/espaces/${picture}`, mayChange, (context) => changeEspace(context, { [field]: null }));
  }
};

/**
 * `dateModification` is added in the store call alone, so the audit entry lists just the requested
 * fields: for `{ logoUrl: null }`, the old values hold `logoUrl` and nothing else.
 */
const changeEspace = (context: RouteContext & EspaceCaller, changes: Partial<StoredEspace>) => {
  const { store, realtime, espace } = context;
  const { espaceId } = espace;
  const changed = store(espaces).change(espaceId, { ...changes, dateModification: now() });
  recordAudit(context, {
    action: "Profil modifié",
    entityType: "espace",
    entityId: espaceId,
    oldValues: Object.fromEntries(Object.entries(espace).filter(([field]) => field in changes)),
    newValues: changes,
  });
  realtime.toEspace(espaceId, "espace:updated", { espaceId });
  return toEspace(changed);
};
