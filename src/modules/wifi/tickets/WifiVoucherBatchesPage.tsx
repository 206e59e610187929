/*
 * Lists a site's ticket batches with their stock and the progress of their provisioning, and opens
 * the form that creates a new one. Batches and vouchers come from separate queries: the vouchers
 * are counted per batch and status, and the counts are built into the column definitions. Four
 * queries are merged into one object, so the page has a single error and a single retry. A click
 * on a row leads to the page of that batch.
 */
import { Plus, Tickets } from "lucide-react";
import { useMemo, useState } from "react";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { countOf } from "@/core/values/countOf";
import { searchRows } from "@/core/values/searchRows";
import { wordOf } from "@/core/values/words";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useListState } from "@/ui/data/useListState";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import {
  type WifiProvisioningStatus,
  type WifiVoucher,
  type WifiVoucherBatch,
  wifiBatchStatusWords,
} from "../records/voucher";
import { useWifiRouteId } from "../useWifiRouteId";
import { Moment } from "../widgets/Moment";
import { useWifiDevices, useWifiPlans } from "../wifiQueries";
import { BatchModal } from "./BatchModal";
import { useWifiBatches, useWifiVouchers } from "./ticketQueries";

type ProvisioningCounts = Record<WifiProvisioningStatus, number>;

/**
 * Serves both as the starting point of each count and as the figures of a batch without tickets.
 * It is shared, so it must never be changed in place.
 */
const noVouchers: ProvisioningCounts = { pending: 0, running: 0, succeeded: 0, failed: 0 };

/**
 * One pass over the tickets gives the counts per batch. Two succeeded tickets and one failed in
 * batch 7 give 7 → { pending: 0, running: 0, succeeded: 2, failed: 1 }. A batch without tickets
 * gets no entry, and undefined vouchers give an empty map.
 */
const countByBatch = (vouchers: WifiVoucher[] = []) => {
  const byBatch = new Map<number, ProvisioningCounts>();
  for (const { batchId, provisioningStatus } of vouchers) {
    // The spread makes a fresh copy for each batch. Without it, all batches would add to the same
    // noVouchers object.
    const counts = byBatch.get(batchId) ?? { ...noVouchers };
    counts[provisioningStatus] += 1;
    byBatch.set(batchId, counts);
  }
  return byBatch;
};

/** "3 disponibles · 2 vendus": a line never breaks between a count and its word. */
const joinCounts = (...counts: string[]) => counts.map((count) => count.replaceAll(" ", "\u00a0")).join(" · ");

/**
 * The default applies when the map has no entry for the batch, since get then returns undefined:
 * the text shows four zeros instead of failing.
 */
const describeCounts = ({ succeeded, pending, running, failed } = noVouchers) =>
  joinCounts(`${succeeded} réussis`, `${pending} en attente`, `${running} en cours`, `${failed} en échec`);

const columnsOf = (counts: Map<number, ProvisioningCounts>): FtTableColumn<WifiVoucherBatch>[] => [
  { key: "name", header: "Lot", render: ({ name }) => name },
  { key: "quantity", header: "Quantité", isNumber: true, render: ({ quantity }) => quantity },
  { key: "prefix", header: "Préfixe", isTableOnly: true, render: ({ prefix }) => prefix },
  {
    key: "stock",
    header: "Stock",
    label: "",
    // Stock figures come from the batch row itself, unlike the provisioning counts, which are
    // worked out from the vouchers.
    render: (row) => joinCounts(countOf(row.availableCount, "disponible"), countOf(row.soldCount, "vendu")),
  },
  {
    key: "provisioning",
    header: "Tickets provisionnés",
    label: "",
    isWide: true,
    render: ({ batchId }) => describeCounts(counts.get(batchId)),
  },
  {
    key: "status",
    header: "État du lot",
    isKeyFigure: true,
    render: ({ status }) => <StatusWord words={wifiBatchStatusWords} value={status} />,
  },
  {
    key: "generatedAt",
    header: "Généré le",
    isTableOnly: true,
    render: ({ generatedAt }) => <Moment at={generatedAt} />,
  },
];

const WifiVoucherBatchesPage = () => {
  const siteId = useWifiRouteId("siteId");
  const batches = useWifiBatches(siteId);
  const vouchers = useWifiVouchers(siteId);
  const plans = useWifiPlans();
  const devices = useWifiDevices(siteId);
  // The order matters for the error: when several queries fail, the first in this list is the one
  // shown.
  const resources = [batches, vouchers, plans, devices];
  // Starts from the batch query and replaces three fields. Loading waits for batches and vouchers
  // only, because the table needs both; plans and devices serve the creation form, yet their
  // errors are reported here too.
  const query = {
    ...batches,
    isLoading: batches.isLoading || vouchers.isLoading,
    error: resources.find(({ error }) => error)?.error,
    // Retries all four queries, since the error shown may come from any of them.
    refetch: () => Promise.all(resources.map(({ refetch }) => refetch())),
  };
  // Recounts only when the vouchers change, so typing in the search or opening the form does not
  // walk through every ticket again.
  const columns = useMemo(() => columnsOf(countByBatch(vouchers.data)), [vouchers.data]);
  const { search, setSearch } = useListState({ inUrl: true });
  const found = searchRows(batches.data ?? [], search, ({ name, prefix, status }) => [
    name,
    prefix,
    wordOf(wifiBatchStatusWords, status),
  ]);

  const router = useWorkspaceRouter();
  const [isCreating, setCreating] = useState(false);
  const may = useMay();
  // Without the right this is false, and React renders nothing for it, both in the header and in
  // the empty state.
  const newButton = may("wifi.create") && (
    <Button look="main" icon={Plus} onClick={() => setCreating(true)}>
      Nouveau lot
    </Button>
  );

  // The form is mounted only once plans and devices are there. A click made earlier is not lost:
  // isCreating stays true and the form appears when the data arrives. Closing unmounts it, so the
  // next opening starts from fresh values.
  return (
    <PageHeader
      titre="Lots de tickets"
      infos="Créez des lots de tickets d’accès Wi‑Fi pour ce site."
      action={newButton}
      actionApresMenu
    >
      <div className="mb-3">
        <SmartInput placeholder="Rechercher un lot" value={search} onSearchChange={setSearch} />
      </div>
      <QueryView
        query={query}
        loading="Chargement des lots de tickets Wi-Fi"
        errorTitle="Chargement des lots Wi‑Fi impossible"
      >
        {() =>
          found.length === 0 ? (
            <EmptyState
              isSearch={Boolean(search)}
              icon={Tickets}
              isAllowed={may("wifi.create")}
              titre="Aucun lot de tickets"
              text="Créez un lot pour ce site avec un plan et un routeur en ligne."
              action={newButton}
            />
          ) : (
            <FtTable
              rows={found}
              columns={columns}
              getRowKey={({ batchId }) => batchId}
              onRowClick={({ batchId }) => router.push(`/espace/wifi/sites/${siteId}/voucher-batches/${batchId}`)}
            />
          )
        }
      </QueryView>
      {isCreating && plans.data && devices.data && (
        <BatchModal siteId={siteId} plans={plans.data} devices={devices.data} onClose={() => setCreating(false)} />
      )}
    </PageHeader>
  );
};

export default WifiVoucherBatchesPage;
