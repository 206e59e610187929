import { codeAndName } from "../../frame/codeAndName";
import type { AccountingAccount } from "../../records/account";
import type { EntrySheet } from "../model/entrySheet";
import { listUnsaved } from "../model/entryTexts";

type UnsavedEntryTextProps = { sheet: EntrySheet; accounts: AccountingAccount[] | undefined };

/** Keeps legible what was being typed when somebody else took the entry further. */
export const UnsavedEntryText = ({ sheet, accounts = [] }: UnsavedEntryTextProps) => {
  const nameAccount = (id: number) => accounts.filter(({ accountId }) => accountId === id).map(codeAndName)[0];
  return (
    <section className="col-span-full rounded-control bg-danger-soft p-3 text-danger">
      <h3 className="font-semibold">Ce qui n’a pas été enregistré</h3>
      <ul className="mt-1 list-disc pl-5">
        {listUnsaved(sheet, nameAccount).map((text) => (
          <li key={text} className="wrap-anywhere whitespace-pre-wrap">
            {text}
          </li>
        ))}
      </ul>
    </section>
  );
};
