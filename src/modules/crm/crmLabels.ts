import { formatFullName } from "@/core/values/formatFullName";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import type { CrmAssignment, CrmMember } from "./records/member";

export const crmMemberDisplayName = (member: CrmMember) => formatFullName(member) || member.email;

const toMemberOption = (member: CrmMember): SelectOption => {
  const { utilisateurId, photo } = member;
  const name = crmMemberDisplayName(member);
  return { value: utilisateurId, label: name, avatar: { photoProfil: photo, name, utilisateurId } };
};

/** Who gets a new record: the one in charge of its contact, if they still can. Who works alone isn’t asked. */
export const defaultAssignee = (members: CrmMember[], ofContact: number | null | undefined) => {
  const [first, ...others] = members;
  const found =
    members.find(({ utilisateurId }) => utilisateurId === ofContact) ?? (others.length === 0 ? first : null);
  return found?.utilisateurId ?? null;
};

/** The choices of an assignee. The record being edited keeps its own, even one who has left the workspace. */
export const toMemberOptions = (members: CrmMember[], record?: CrmAssignment | null): SelectOption[] => {
  const options = members.map(toMemberOption);
  if (!record?.assigneA || options.some(({ value }) => value === record.assigneA)) return options;
  return [...options, { value: record.assigneA, label: record.assigneeName ?? "" }];
};
