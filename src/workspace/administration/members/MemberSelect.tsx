import type { EspaceMember } from "@/core/records/espace";
import { Select } from "@/ui/inputs/Select";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { memberDisplayName } from "./memberIdentity";

type MemberSelectProps<Value extends string> = {
  member: EspaceMember;
  /** What is chosen for the member: "Rôle". */
  subject: string;
  placeholder: string;
  values: readonly Value[];
  labelOf: (value: Value) => string;
  value: string;
  onChoose: (value: Value) => void;
};

/**
 * Chooses something for one member. What is chosen is sent at once. The row says whom and what it is about: the label is
 * there for those who hear it.
 */
export const MemberSelect = <Value extends string>({
  member,
  subject,
  placeholder,
  values,
  labelOf,
  value,
  onChoose,
}: MemberSelectProps<Value>) => {
  const { actionPending, setError } = useEspaceWorkspace();
  const choose = (text: string) => {
    const chosen = values.find((known) => known === text);
    if (chosen) onChoose(chosen);
    else setError(`Le ${subject.toLowerCase()} sélectionné est invalide.`);
  };
  return (
    <div className="[&_.input-label]:sr-only">
      <Select
        mode="label"
        label={`${subject} de ${memberDisplayName(member)}`}
        placeholder={placeholder}
        options={values.map((known) => ({ value: known, label: labelOf(known) }))}
        value={value}
        disabled={actionPending}
        onChange={choose}
      />
    </div>
  );
};
