/*
 * Shows the staff who may read their library's catalogue and lets them withdraw or restore that
 * access. Withdrawing keeps the reader's record and only changes its status, which is how the
 * reader scope can tell a former reader from a stranger.
 */
import { utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { flag } from "@platform/core/http/inputs";
import { orRefuse } from "@platform/core/refusal";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { parseId } from "@/core/records/parseId";
import type { MediathequeReader } from "@/modules/mediatheques/records/requests";
import { staffScope } from "../scopes";
import { readers } from "./readers";

const accessInput = v.object({ active: flag });

/** Who reads the private catalogue, for the staff. */
export const readerRoutes: Area = ({ get, patch }) => {
  get("/api/mediatheques/management/readers", staffScope, ({ store, own }) =>
    own(readers)
      .all()
      .map(({ utilisateurId, status }): MediathequeReader => {
        // A reader's record holds no name, so it is taken from the person's account.
        const { nom, prenom } = store(utilisateurs).require(utilisateurId);
        return { utilisateurId, nom, prenom, active: status === "active" };
      }),
  );

  patch("/api/mediatheques/management/readers/:utilisateurId", staffScope, ({ own, realtime, params, body }) => {
    // An id that can't be parsed becomes 0 and ends in the same refusal as a person who isn't a
    // reader here.
    const utilisateurId = parseId(params.utilisateurId) ?? 0;
    const { readerId } = orRefuse(own(readers).find({ utilisateurId }), "Cette personne n’est pas lectrice ici.");
    const { active } = parseInput(accessInput, body);
    own(readers).change(readerId, { status: active ? "active" : "revoked" });
    // Sent after the change, so that a client that reloads on this event finds the new status.
    realtime.toUser(utilisateurId, "mediathequeReaderChanged", { espaceId: own.espaceId });
  });
};
