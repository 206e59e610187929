import { useRef, useState } from "react";
import type { BusinessPartner } from "@/business/references/records/partner";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { describeError, useAction } from "@/ui/data/useAction";
import { accountingApi } from "../../accountingApi";
import { accountingPartnerTypeOf, emptyAccountingPartnerPayload } from "../../records/partner";
import { setEntryPartner } from "../model/entryEdits";
import { withDraft } from "../model/entrySheet";
import type { EditorLists } from "./useEditorLists";
import type { SheetState } from "./useEntrySheet";

export type EntryPartner = ReturnType<typeof useEntryPartner>;

type ChosenPartner = Pick<BusinessPartner, "id" | "type">;
type Resolution = { partner: ChosenPartner; isDone: Promise<boolean> };

/** The picker offers business partners; the entry holds an accounting partner, which is created when first needed. */
export const useEntryPartner = ({ sheet, edit, setRefusal }: SheetState, { partners, choices }: EditorLists) => {
  /** The business partner that was chosen, until the entry has its accounting partner. */
  const [chosenId, setChosenId] = useState<number | null>(null);
  const resolution = useRef<Resolution>(null);
  useUnsavedWork(() => resolution.current !== null);

  const setPartner = (partnerId: number | null) => {
    resolution.current = null;
    setChosenId(null);
    edit((current) => withDraft(current, setEntryPartner(current.draft, partnerId, choices.accounts)));
  };

  const findPartner = (known: typeof partners.data, { id, ...partner }: ChosenPartner) =>
    known?.find(
      ({ partenaireId, partnerType }) => partenaireId === id && partnerType === accountingPartnerTypeOf(partner),
    )?.partnerId;

  const { run, isPending } = useAction(
    async (partner: ChosenPartner) => {
      if (!choices.accounts) throw new Error("Les comptes comptables ne sont pas chargés.");
      // It may be there by now: from a colleague, or from a request whose answer was lost.
      const latest = await partners.refetch({ throwOnError: true });
      const known = findPartner(latest.data, partner);
      if (known) return known;
      const payload = emptyAccountingPartnerPayload(accountingPartnerTypeOf(partner));
      // A second one would be refused, so that no id needs to be kept for a repeat.
      const created = await accountingApi.createPartner({ ...payload, partenaireId: partner.id }, crypto.randomUUID());
      await partners.refetch();
      return created.partnerId;
    },
    {
      keyOf: ({ id }) => id,
      inlineError: true,
      // Another one may have been chosen meanwhile.
      onSuccess: (partnerId, { id }) => {
        if (resolution.current?.partner.id === id) setPartner(partnerId);
      },
      onError: (error) => setRefusal(describeError(error, "Création du tiers comptable impossible.")),
    },
  );
  const resolve = (partner: ChosenPartner) => {
    const isDone = run(partner);
    resolution.current = { partner, isDone };
    return isDone;
  };

  const { partnerId } = sheet.draft;
  const linked = partners.data?.find((known) => known.partnerId === partnerId);
  const isMissing = partnerId !== null && !linked && partners.isSuccess && !partners.isFetching;

  return {
    /** The business partner that the picker shows. */
    partenaireId: chosenId ?? linked?.partenaireId ?? null,
    isResolving: isPending,
    error: isMissing ? "Le tiers comptable lié à l’écriture est introuvable." : null,
    choose: (partner: ChosenPartner | null) => {
      if (!partner) return setPartner(null);
      const known = findPartner(partners.data, partner);
      if (known && choices.accounts) return setPartner(known);
      setChosenId(partner.id);
      void resolve(partner);
    },
    /** For each command: no entry leaves with the former partner because the chosen one isn’t known yet. */
    settle: async () => {
      if (!resolution.current) return;
      const { partner, isDone } = resolution.current;
      if (!(await isDone) && !(await resolve(partner)))
        throw new Error("Le tiers comptable n’a pas été créé. Réessayez.");
    },
  };
};
