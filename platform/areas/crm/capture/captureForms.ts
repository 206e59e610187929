/*
 * Stores the capture forms of a workspace and turns a visitor's submission into a prospect.
 * Creating a form yields a secret token, and the public routes find the form again by the hash of
 * that token. receiveLead then chooses a member, updates the form's count and last assignee, and
 * adds the contact through addContact, which also runs the automation rules for new leads.
 */
import type { Area } from "@platform/core/area";
import { hashSecret, newSecret } from "@platform/core/auth/secrets";
import type { Own } from "@platform/core/own";
import { collection } from "@platform/core/store";
import { parseInput } from "@/core/records/inputs";
import {
  type CrmCaptureForm,
  type CrmCaptureFormCreated,
  type CrmCaptureFormInput,
  type CrmPublicSubmission,
  crmActivationSchema,
  crmCaptureFormInputSchema,
} from "@/modules/crm/records/capture";
import { addContact } from "../contacts/contactRecords";
import { checkAssignee, listAssignees } from "../members";
import { mayConfigure } from "../scopes";

export type StoredCaptureForm = CrmCaptureForm & {
  espaceId: number;
  tokenHash: string;
  /** Who got the last prospect. */
  lastAssigneeId: number | null;
};
export const captureForms = collection<StoredCaptureForm>()("crmCaptureForms", "id");

export const captureFormRoutes: Area = ({ get, post, patch }) => {
  get("/api/crm/capture/forms", mayConfigure, ({ own }) => own(captureForms).all().map(toCaptureForm));

  post("/api/crm/capture/forms", mayConfigure, ({ own, body }) =>
    addCaptureForm(own, parseInput(crmCaptureFormInputSchema, body)),
  );

  patch("/api/crm/capture/forms/:id", mayConfigure, ({ own, params, body }) => {
    const { id } = own(captureForms).require(params.id, "Ce formulaire n’existe pas.");
    return toCaptureForm(own(captureForms).change(id, parseInput(crmActivationSchema, body)));
  });
};

/**
 * Takes out the fields that must stay on the server, the token's hash among them. A field added to
 * StoredCaptureForm has to be named here too, or it goes out with the answers.
 */
const toCaptureForm = ({ espaceId, tokenHash, lastAssigneeId, ...form }: StoredCaptureForm): CrmCaptureForm => form;

export const addCaptureForm = (own: Own, input: CrmCaptureFormInput): CrmCaptureFormCreated => {
  // A member sent along with another assignment is dropped, so the stored form never names a fixed
  // member that its mode ignores.
  const fixedAssigneeId = input.assignment === "fixed" ? input.fixedAssigneeId : null;
  checkAssignee(own, fixedAssigneeId, null, "fixedAssigneeId");
  // The clear token exists only in this call and its answer. It can't be read back from the stored
  // hash, so a lost token means creating another form.
  const token = newSecret();
  const form = own(captureForms).add({
    ...input,
    fixedAssigneeId,
    active: true,
    submitted: 0,
    tokenHash: hashSecret(token),
    lastAssigneeId: null,
  });
  return { form: toCaptureForm(form), token };
};

/** Always a new prospect: a visitor who gives a known address must not be able to change that contact. */
export const receiveLead = (own: Own, form: StoredCaptureForm, submission: CrmPublicSubmission) => {
  const { name, email, telephone, company, message } = submission;
  const assigneA = chooseAssignee(own, form);
  // The count starts from the form passed in, so that form must be the one just read from the
  // store: 4 becomes 5. When nobody was chosen, the last assignee becomes null and the next round
  // starts from the lowest id.
  own(captureForms).change(form.id, { submitted: form.submitted + 1, lastAssigneeId: assigneA });
  return addContact(
    own,
    {
      type: "prospect",
      naturePartenaire: company ? "societe" : "particulier",
      name,
      email,
      telephone,
      societe: company,
    },
    { assigneA, leadSource: form.name, notes: message },
  );
};

/** A lead is never lost because its member has left, or lost the CRM: it goes to nobody. */
const chooseAssignee = (own: Own, { assignment, fixedAssigneeId, lastAssigneeId }: StoredCaptureForm) => {
  if (assignment === "unassigned") return null;
  // Sorted by number, because the round robin below needs ascending ids. The default sort would
  // compare them as text and put 10 before 9.
  const assignees = listAssignees(own)
    .map(({ utilisateurId }) => utilisateurId)
    .sort((one, other) => one - other);
  // The member is looked up among those who can be assigned now, not those who could when the form
  // was created.
  if (assignment === "fixed") return assignees.find((id) => id === fixedAssigneeId) ?? null;
  // With members 3, 5 and 8, null gives 3, 5 gives 8, and after 8 no id is greater, so it starts
  // again at 3. Ids are compared, not positions: if 5 has left since, 8 still comes next. Without
  // any member the result is null.
  return assignees.find((id) => id > (lastAssigneeId ?? 0)) ?? assignees[0] ?? null;
};
