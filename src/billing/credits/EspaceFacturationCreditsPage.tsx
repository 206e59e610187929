/*
 * Draws the billing page from two permissions: they decide what is loaded, which tabs stand in the
 * menu and which one comes first. One query loads everything, and a part the member may not read
 * is null in its result. The chosen tab lives in the address and not in the query key, so another
 * tab shows other parts of the same result.
 */
import { espacesApi } from "@/core/api/espacesApi";
import { PageRefusedError } from "@/core/navigation/routes/routeErrors";
import {
  useWorkspacePathname,
  useWorkspaceRouter,
  useWorkspaceSearchParams,
} from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { Menu } from "@/ui/menu/Menu";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useEspaceWorkspace } from "@/workspace/administration/EspaceWorkspaceProvider";
import { IaCreditsTab } from "./IaCreditsTab";
import { iaCreditsApi } from "./iaCreditsApi";
import { SubscriptionTab } from "./SubscriptionTab";
import { TasmioCreditsTab } from "./TasmioCreditsTab";

/**
 * Both requests leave together; if one fails, the whole billing query fails with it.
 */
const loadPlan = async (espaceId: number) => {
  const [subscription, summary] = await Promise.all([
    espacesApi.getSubscription(espaceId),
    espacesApi.getBillingSummary(espaceId),
  ]);
  return { subscription, summary };
};

const loadCredits = async (espaceId: number) => {
  const [balance, entries, ia] = await Promise.all([
    espacesApi.getCreditSummary(espaceId),
    espacesApi.listCreditEntries(espaceId),
    iaCreditsApi.getEspaceSummary(espaceId),
  ]);
  return { balance, entries, ia };
};

/** The tab stands in the address, except the first one. */
const useTabInUrl = (keys: string[]) => {
  const router = useWorkspaceRouter();
  const pathname = useWorkspacePathname();
  const search = useWorkspaceSearchParams();
  const choose = (key: string) => {
    // A copy, so that the other parameters stay: from `?a=1&tab=ia`, choosing the first tab leaves
    // `?a=1`, and choosing "tasmio" gives `?a=1&tab=tasmio`.
    const query = new URLSearchParams(search);
    if (key === keys[0]) query.delete("tab");
    else query.set("tab", key);
    // Replaces the entry in the history, so that a step back leaves the page instead of going
    // through the tabs seen before.
    router.replace(query.size > 0 ? `${pathname}?${query}` : pathname, { scroll: false });
  };
  // An unknown tab, or one this member doesn't have, falls back to the first: `?tab=abonnement`
  // without `espace.billing.read` opens "ia".
  return [keys.find((key) => key === search.get("tab")) ?? keys[0], choose] as const;
};

const EspaceFacturationCreditsPage = () => {
  const { espaceId } = useEspaceWorkspace();
  const may = useMay();
  const readsPlan = may("espace.billing.read");
  const readsCredits = may("espace.credits.read");
  // One of the two permissions is enough to enter.
  if (!readsPlan && !readsCredits) throw new PageRefusedError();

  // The permissions are part of the key, because they change what the result holds: one loaded
  // without a right has null where the other has data.
  const billing = useEspaceQuery(
    ["billing", "overview", { readsPlan, readsCredits }],
    () => Promise.all([readsPlan ? loadPlan(espaceId) : null, readsCredits ? loadCredits(espaceId) : null]),
    // Who comes back from a payment must not read the balance from before it.
    { noCache: true },
  );

  // The order matters, as the first tab is the default one. The TASMIO tab is there for everyone
  // who gets in: given null, it says itself that the credits can't be read.
  const tabs = [
    ...(readsPlan ? [{ key: "abonnement", label: "Abonnement" }] : []),
    ...(readsCredits ? [{ key: "ia", label: "Crédits IA" }] : []),
    { key: "tasmio", label: "Historique TASMIO" },
  ];
  const [tab, chooseTab] = useTabInUrl(tabs.map(({ key }) => key));
  const menuTabs = tabs.map(({ key, label }) => ({
    key,
    label,
    active: key === tab,
    alwaysVisible: true,
    onClick: () => chooseTab(key),
  }));

  return (
    <PageHeader
      titre="Facturation et crédits"
      infos="Consultez votre abonnement, vos crédits et le nombre de membres facturés."
      // Narrower tabs, so that the three fit on a phone.
      className="max-sm:[&_.admin-tab]:px-1.5 max-sm:[&_.admin-tab]:text-sm"
      navigation={<Menu tabs={menuTabs} position="droite" embedded />}
    >
      <QueryView query={billing} loading="Chargement de la facturation">
        {([plan, credits]) => (
          <div className="flex flex-col gap-6">
            {tab === "abonnement" && plan && <SubscriptionTab {...plan} />}
            {tab === "ia" && credits && <IaCreditsTab summary={credits.ia} />}
            {tab === "tasmio" && <TasmioCreditsTab credits={credits} />}
          </div>
        )}
      </QueryView>
    </PageHeader>
  );
};

export default EspaceFacturationCreditsPage;
