import { espaces } from "@platform/core/accounts";
import type { Area, RouteContext } from "@platform/core/area";
import { hashSecret } from "@platform/core/auth/secrets";
import { toRefusal } from "@platform/core/http/answers";
import { sendNoticePage } from "@platform/core/http/publicPage";
import { isModuleActive, refuseMaintenance } from "@platform/core/modules";
import { ownedBy } from "@platform/core/own";
import { Refusal } from "@platform/core/refusal";
import { publicScope } from "@platform/core/scopes";
import * as v from "valibot";
import { parseInput } from "@/core/records/inputs";
import { crmPublicSubmissionSchema } from "@/modules/crm/records/capture";
import { createOnce } from "../createOnce";
import { captureForms, receiveLead } from "./captureForms";
import { sendFormPage } from "./publicFormPage";

const path = "/api/crm/public/forms/:token";
const options = { bodyLimit: 64 * 1024 };

/** What a website’s visitors reach. The page posts to itself, and a website’s own server may post JSON. */
export const publicFormRoutes: Area = ({ get, post }) => {
  get(path, publicScope, (context) =>
    answerWithPage(context, (capture) =>
      context.query.envoye
        ? sendNoticePage(context.reply, "Demande envoyée", `Merci ! ${capture.espaceName} vous recontactera.`)
        : sendFormPage(context.reply, capture),
    ),
  );

  post(
    path,
    publicScope,
    (context) => {
      if (context.request.headers["content-type"]?.startsWith("application/x-www-form-urlencoded"))
        return answerWithPage(context, (capture) => submitPage(context, capture));
      const { own, form } = openCapture(context);
      receiveLead(own, form, parseInput(crmPublicSubmissionSchema, context.body));
      return { saved: true };
    },
    options,
  );
};

type Capture = ReturnType<typeof openCapture>;

/** An unknown address, a form that is off and a workspace without the CRM all get the same answer. */
const openCapture = ({ store, params }: RouteContext) => {
  refuseMaintenance(store, "crm");
  const form = store.acrossEspaces(captureForms).find({ tokenHash: hashSecret(params.token ?? ""), active: true });
  const own = form && ownedBy(store, form.espaceId);
  if (!own || !isModuleActive(own, "crm"))
    throw new Refusal(404, "invalidReference", "Ce formulaire n’accepte pas de demandes pour le moment.");
  return { own, form, title: form.name, espaceName: store(espaces).require(form.espaceId).nom };
};

/** A visitor reads a refusal as a page, not as JSON. */
const answerWithPage = <Answer>(context: RouteContext, answer: (capture: Capture) => Answer) => {
  try {
    return answer(openCapture(context));
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    return sendNoticePage(context.reply.status(error.status), "Formulaire indisponible", error.message);
  }
};

const submitPage = (context: RouteContext, capture: Capture) => {
  const { store, reply, body } = context;
  const { own, form } = capture;
  const typed = parseInput(v.record(v.string(), v.string()), body);
  try {
    const submission = parseInput(crmPublicSubmissionSchema, { ...typed, consent: typed.consent === "true" });
    // A transaction of its own, since its refusal is caught.
    store.transaction(() => createOnce({ ...context, own }, () => receiveLead(own, form, submission)));
  } catch (error) {
    const refusal = toRefusal(error);
    if (refusal.status === 500) throw error;
    return sendFormPage(reply.status(refusal.status), capture, { typed, refusal });
  }
  // Redirected once the prospect is stored, so that a reload doesn’t post again.
  store.afterCommit(() => void reply.redirect("?envoye=1", 303));
  return reply;
};
