import { useRef, useState } from "react";
import type { BusinessPartner } from "@/business/references/records/partner";
import { describeError, useAction } from "@/ui/data/useAction";
import { accountingApi } from "../../accountingApi";
import { accountingPartnerTypeOf, emptyAccountingPartnerPayload } from "../../records/partner";
import { setEntryPartner } from "../model/entryEdits";
import { withDraft } from "../model/entrySheet";
import type { EditorLists } from "./useEditorLists";
import type { SheetState } from "./useEntrySheet";

export type EntryPartner = ReturnType<typeof useEntryPartner>;

/** The picker offers business partners; the entry holds an accounting partner, which is created when first needed. */
export const useEntryPartner = ({ sheet, edit, setRefusal }: SheetState, { partners, choices }: EditorLists) => {
  const [chosenId, setChosenId] = useState<number | null>(null);

  const setPartner = (partnerId: number | null) =>
    edit((current) => withDraft(current, setEntryPartner(current.draft, partnerId, choices.accounts)));

  const creation = useAction(
    async (partner: BusinessPartner) => {
      const payload = emptyAccountingPartnerPayload(accountingPartnerTypeOf(partner));
      // A second one would be refused, so that no id needs to be kept for a repeat.
      const created = await accountingApi.createPartner({ ...payload, partenaireId: partner.id }, crypto.randomUUID());
      await partners.refetch();
      return created.partnerId;
    },
    {
      inlineError: true,
      reloadsIfLost: [["comptabilite", "partners"]],
      onSuccess: setPartner,
      onError: (error) => setRefusal(describeError(error, "Création du tiers comptable impossible.")),
    },
  );

  const resolving = useRef<Promise<boolean>>(null);

  const { partnerId } = sheet.draft;
  const linked = partners.data?.find((known) => known.partnerId === partnerId);
  const isMissing = partnerId !== null && !linked && partners.isSuccess && !partners.isFetching;

  return {
    /** The business partner that the picker shows. */
    partenaireId: creation.isPending ? chosenId : (linked?.partenaireId ?? null),
    isResolving: creation.isPending,
    error: isMissing ? "Le tiers comptable lié à l’écriture est introuvable." : null,
    choose: (partner: BusinessPartner | null) => {
      if (!partner) return setPartner(null);
      if (!partners.data) return setRefusal("Les tiers comptables ne sont pas chargés.");
      const type = accountingPartnerTypeOf(partner);
      const known = partners.data.find((other) => other.partenaireId === partner.id && other.partnerType === type);
      if (known) return setPartner(known.partnerId);
      setChosenId(partner.id);
      resolving.current = creation.run(partner);
    },
    /** For each command: no entry leaves with the former partner, because the chosen one has no account yet. */
    settle: async () => {
      const isResolved = (await resolving.current) ?? true;
      resolving.current = null;
      if (!isResolved) throw new Error("Le tiers comptable n’a pas été créé : choisissez-le de nouveau.");
    },
  };
};
