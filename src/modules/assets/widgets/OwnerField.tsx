import type { ComponentProps } from "react";
import type { FieldValues } from "react-hook-form";
import { useMay } from "@/core/workspace/useMay";
import { EspaceMemberField } from "@/workspace/widgets/EspaceMemberField";
import { SetupLink } from "./SetupLink";

/** Only a member can hold an asset: the way to invite somebody stands under the choice. */
export const OwnerField = <Values extends FieldValues, Output>(
  props: ComponentProps<typeof EspaceMemberField<Values, Output>>,
) => {
  const may = useMay();
  return (
    <div className="flex flex-col gap-1">
      <EspaceMemberField {...props} />
      <p className="text-muted text-sm">
        Seuls les membres de l’espace.{" "}
        {may("espace.invitations.manage") && <SetupLink href="/espace/membres">Inviter un membre</SetupLink>}
      </p>
    </div>
  );
};
