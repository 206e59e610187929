import { pathOf, refusal, stubPlatform, success } from "@tests/helpers/components/platformStub";
import { createEspaceWrapper } from "@tests/helpers/components/renderInEspace";
import { expect, test } from "vitest";
import { renderHook } from "vitest-browser-react";
import { AccountingCurrencyProvider } from "@/ui/money/AccountingCurrencyProvider";
import { newEntrySheet } from "../model/entrySheet";
import { useEditorLists } from "./useEditorLists";
import { useEntryPartner } from "./useEntryPartner";
import { useEntrySheet } from "./useEntrySheet";

test("an entry waits for the chosen partner, which accounting doesn't know yet, and never keeps the former one", async () => {
  let isOffline = false;
  const known = [{ partnerId: 1, partenaireId: 10, partnerType: "customer" }];
  stubPlatform((request) => {
    const { method } = request;
    if (!pathOf(request).includes("/partners")) return success([]);
    if (isOffline) return refusal(500, "internalError");
    if (method === "POST") known.push({ partnerId: 2, partenaireId: 20, partnerType: "customer" });
    return success(method === "POST" ? known[1] : known);
  });
  const { wrapper: Espace } = createEspaceWrapper();
  const { result } = await renderHook(
    () => {
      const state = useEntrySheet(() => newEntrySheet(null, "MGA", "2026-03-01"));
      const lists = useEditorLists();
      return { ...state, lists, partner: useEntryPartner(state, lists) };
    },
    {
      wrapper: ({ children }) => (
        <Espace>
          <AccountingCurrencyProvider currency="MGA">{children}</AccountingCurrencyProvider>
        </Espace>
      ),
    },
  );
  const choose = (id: number) => result.current.partner.choose({ id, type: "client" });
  const isSettled = () =>
    result.current.partner.settle().then(
      () => true,
      () => false,
    );
  const savedId = () => result.current.latestSheet().draft.partnerId;

  await expect.poll(() => result.current.lists.isLoading).toBe(false);
  choose(10);
  expect(savedId()).toBe(1);

  isOffline = true;
  choose(20);
  expect(await isSettled()).toBe(false);
  expect(result.current.partner.partenaireId).toBe(20);

  isOffline = false;
  expect(await isSettled()).toBe(true);
  expect(savedId()).toBe(2);

  choose(30);
  choose(10);
  await expect.poll(() => result.current.partner.isResolving).toBe(true);
  await expect.poll(() => result.current.partner.isResolving).toBe(false);
  expect(savedId()).toBe(1);
});
