import * as v from "valibot";
import type { ConsumerModule } from "@/core/records/consumerModules";
import { parseInput } from "@/core/records/inputs";
import { parseId } from "@/core/records/parseId";
import { businessReferencesApi } from "../references/businessReferencesApi";
import { mapPartnerTexts, type PartnerCreatePayload, partnerTypeSchema } from "../references/records/partner";
import { isActiveStatus, type PartnerFormValues } from "./partnerFormValues";
import { type CrmPartnerInput, crmPartnerInputSchema } from "./records/crmPartner";

const photoReplySchema = v.object({ success: v.literal(true), photoProfil: v.pipe(v.string(), v.regex(/\S/)) });

/** A creation that is sent again must name the same photo, or the server takes it for another one. */
const uploadedPhotos = new WeakMap<File, string>();

const uploadPhoto = async (module: ConsumerModule, photo: File) => {
  const uploaded = uploadedPhotos.get(photo);
  if (uploaded) return uploaded;
  const reply = await businessReferencesApi.uploadPartnerPhoto(module, photo);
  if (!v.is(photoReplySchema, reply)) throw new Error("invalid_partner_photo_upload_response");
  uploadedPhotos.set(photo, reply.photoProfil);
  return reply.photoProfil;
};

const parseAssignee = (text: string) => {
  const assigneA = parseId(text);
  if (text && !assigneA) throw new Error("invalid_partner_assigned_user_id");
  return assigneA;
};

/** The body that creates or changes a partner. A newly picked photo is uploaded first. */
export function buildPartnerPayload(values: PartnerFormValues, module: "crm"): Promise<CrmPartnerInput>;
export function buildPartnerPayload(values: PartnerFormValues, module: ConsumerModule): Promise<PartnerCreatePayload>;
export async function buildPartnerPayload(values: PartnerFormValues, module: ConsumerModule) {
  const { type, naturePartenaire, status, photoFile } = values;
  const photoProfil = photoFile ? await uploadPhoto(module, photoFile) : values.photoProfil || null;
  if (!v.is(partnerTypeSchema, type)) throw new Error("partner_type_invalid");

  const payload: PartnerCreatePayload = {
    type,
    naturePartenaire,
    actif: values.actif && isActiveStatus(status),
    name: values.name.trim(),
    ...mapPartnerTexts((key) => values[key].trim() || null),
    photoProfil,
  };
  if (module !== "crm") return payload;
  return parseInput(crmPartnerInputSchema, {
    ...payload,
    status,
    assigneA: parseAssignee(values.assignedTo.trim()),
    notes: values.notes.trim() || null,
  } satisfies v.InferInput<typeof crmPartnerInputSchema>);
}
