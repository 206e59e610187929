/*
 * Lists the verification and billing country requests that await a decision, and takes that
 * decision. The page gathers pending requests from three collections, two of them read across
 * espaces, and gives each a form that posts to a path made of a kind and an id. The posting routes
 * pair the same three kinds with the functions that decide, then lead back to the list. A kind
 * must therefore read the same in the page and in the routes.
 */
import { espaces, personName, utilisateurs } from "@platform/core/accounts";
import type { Area } from "@platform/core/area";
import { formatMoment, html, sendPage } from "@platform/core/http/html";
import { orRefuse } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";
import * as v from "valibot";
import type { VerificationStatus } from "@/core/records/account";
import { parseInput, requiredText } from "@/core/records/inputs";
import { parseId } from "@/core/records/parseId";
import { decidePersonalVerification, personalVerifications } from "../account/personalVerification";
import { billingCountryRequests, decideBillingCountry } from "../billing/billingCountry";
import { decideEspaceVerification, espaceVerifications } from "../workspace/espaceVerification";

/**
 * What personal and espace requests share, so that one function can describe both.
 */
type Request = { status: VerificationStatus; soumisAt: string; documents: { documentType: string }[] };

/**
 * Parsed for a refusal only: an approval sends the same field, often empty, and must not fail on
 * it.
 */
const rejectionInput = v.object({ motifRejet: requiredText(1000) });

/** The page on which the person who runs the platform does what its staff do: decide on verifications. */
export const verificationReview: Area = ({ get, post }) => {
  get("/verifications", publicScope, ({ store, reply }) => {
    // A person who is not found leaves the heading without a name, but the request is still
    // listed.
    const nameOf = (utilisateurId: number) => {
      const person = store(utilisateurs).get(utilisateurId);
      return person && personName(person);
    };
    const pending = [
      ...store(personalVerifications)
        .where({ status: "pending" })
        .map((request) =>
          show(`personne/${request.utilisateurVerificationId}`, nameOf(request.utilisateurId), describe(request)),
        ),
      ...store
        .acrossEspaces(espaceVerifications)
        .where({ status: "pending" })
        .map((request) =>
          show(`espace/${request.espaceVerificationId}`, store(espaces).get(request.espaceId)?.nom, describe(request)),
        ),
      ...store
        .acrossEspaces(billingCountryRequests)
        .where({ statut: "pending" })
        .map(({ requestId, espaceId, codePays, adresseFacturation, demandeLe }) =>
          show(
            `pays/${requestId}`,
            store(espaces).get(espaceId)?.nom,
            `Pays de facturation ${codePays} : ${adresseFacturation}, ${formatMoment(demandeLe)}`,
          ),
        ),
    ];
    return sendPage(
      reply,
      "Vérifications",
      pending.length > 0 ? pending : html`<p>Aucune demande n’attend de décision.</p>`,
    );
  });

  // Without `as const` each pair would be an array of strings or functions, and `decide` could not
  // be called.
  for (const [kind, decide] of [
    ["personne", decidePersonalVerification],
    ["espace", decideEspaceVerification],
    ["pays", decideBillingCountry],
  ] as const)
    post(`/verifications/${kind}/:id`, publicScope, (context) => {
      const { params, body, reply } = context;
      const id = orRefuse(parseId(params.id), "Cette demande n’existe pas.");
      // The browser sends the name of the pressed button, with an empty value, so presence is
      // tested and not content. Without `refuse` the reason is null, which is how "Valider"
      // arrives. `in` throws on null or undefined, hence `Object(body)`.
      decide(context, id, "refuse" in Object(body) ? parseInput(rejectionInput, body).motifRejet : null);
      // A 303 makes the browser fetch the list with GET, so reloading the page does not post the
      // decision again.
      return reply.redirect("/verifications", 303);
    });
};

const describe = ({ soumisAt, documents }: Request) =>
  `${documents.length} × ${documents[0]?.documentType}, ${formatMoment(soumisAt)}`;

/** Enter in the field presses the first button: a typed reason must not approve. */
const show = (path: string, name: string | undefined, summary: string) => html`
  <article>
    <h2>${name}</h2>
    <small>${summary}</small>
    <form method="post" action="/verifications/${path}">
      <input name="motifRejet" placeholder="Motif du refus" aria-label="Motif du refus" required />
      <button name="refuse">Refuser</button>
      <button formnovalidate>Valider</button>
    </form>
  </article>`;
