import { espaces, personName, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { formatMoment, html, sendPage } from "@platform/core/html";
import { orRefuse } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";
import * as v from "valibot";
import type { VerificationStatus } from "@/core/records/account";
import { parseInput, requiredText } from "@/core/records/inputs";
import { parseId } from "@/core/records/parseId";
import { decidePersonalVerification, personalVerifications } from "../account/personalVerification";
import { decideEspaceVerification, espaceVerifications } from "../workspace/espaceVerification";

type Request = { status: VerificationStatus; soumisAt: string; documents: { documentType: string }[] };

const rejectionInput = v.object({ motifRejet: requiredText(1000) });

/** The page on which the person who runs the platform does what its staff do: decide on verifications. */
export const verificationReview: Area = ({ get, post }) => {
  get("/verifications", publicScope, ({ store, reply }) => {
    const nameOf = (utilisateurId: number) => {
      const person = store(utilisateurs).get(utilisateurId);
      return person && personName(person);
    };
    const pending = [
      ...store(personalVerifications)
        .where({ status: "pending" })
        .map((request) =>
          show(`personne/${request.utilisateurVerificationId}`, nameOf(request.utilisateurId), request),
        ),
      ...store
        .acrossEspaces(espaceVerifications)
        .where({ status: "pending" })
        .map((request) =>
          show(`espace/${request.espaceVerificationId}`, store(espaces).get(request.espaceId)?.nom, request),
        ),
    ];
    return sendPage(
      reply,
      "Vérifications",
      pending.length > 0 ? pending : html`<p>Aucune demande n’attend de décision.</p>`,
    );
  });

  for (const [kind, decide] of [
    ["personne", decidePersonalVerification],
    ["espace", decideEspaceVerification],
  ] as const)
    post(`/verifications/${kind}/:id`, publicScope, (context) => {
      const { params, body, reply } = context;
      const id = orRefuse(parseId(params.id), "Cette demande n’existe pas.");
      decide(context, id, "refuse" in Object(body) ? parseInput(rejectionInput, body).motifRejet : null);
      return reply.redirect("/verifications", 303);
    });
};

const show = (path: string, name: string | undefined, { soumisAt, documents }: Request) => html`
  <article>
    <h2>${name}</h2>
    <small>${documents.length} × ${documents[0]?.documentType}, ${formatMoment(soumisAt)}</small>
    <form method="post" action="/verifications/${path}">
      <button formnovalidate>Valider</button>
      <input name="motifRejet" placeholder="Motif du refus" aria-label="Motif du refus" required />
      <button name="refuse">Refuser</button>
    </form>
  </article>`;
