import { Settings2 } from "lucide-react";
import { useState } from "react";
import { useIsMounted } from "@/core/navigation/leaving/useIsMounted";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { parseId } from "@/core/records/parseId";
import { useEntitlements } from "@/core/workspace/contextEntitlements";
import { useMay } from "@/core/workspace/useMay";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { countResults, useAnnouncedResults } from "@/ui/feedback/useAnnouncedResults";
import { Select } from "@/ui/inputs/Select";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { crmApi } from "../crmApi";
import { useCrmIntegrations, useCrmMembers } from "../crmQueries";
import type { CrmPartner } from "../records/contact";
import {
  type CrmOpportunity,
  type CrmStageMove,
  closingProbability,
  crmOpportunityStages,
  dealPartnerTypes,
  isClosedStage,
} from "../records/opportunity";
import type { CrmPipeline, CrmPipelineStage } from "../records/pipeline";
import { crmRecordPageSize } from "../records/recordQuery";
import { CrmActivityModal, CrmOpportunityModal } from "../suivi/boardModals";
import { CrmCommercialBoard } from "../suivi/CrmCommercialBoard";
import { useBoardFilters } from "../suivi/useBoardFilters";
import { CrmKanbanBoard } from "./CrmKanbanBoard";
import { OpportunityCard } from "./OpportunityCard";

type Dialog = { kind: "opportunity" | "activity"; opportunity?: CrmOpportunity; move?: CrmStageMove };

/** The deals of one pipeline, stage by stage: a page, or with `partner` a section of that contact’s page. */
const CrmOpportunityBoard = ({ partner }: { partner?: CrmPartner }) => {
  const may = useMay();
  const { hasModule } = useEntitlements();
  const { isActive } = useCrmIntegrations();
  const mayCreate = may("crm.create");
  const mayChange = may("crm.update") && may("crm.pipeline.manage");
  const sellsToPartner = !partner || dealPartnerTypes.some((type) => type === partner.type);
  const mayQuote = hasModule("ventes") && may("ventes.create") && isActive("crmToSales");

  const members = useCrmMembers().data;
  const pipelines = useEspaceQuery(["crm", "pipelines"], crmApi.pipelines);
  const filters = useBoardFilters("unattended", partner);
  const start = useStartPipeline(partner);
  const pipelineId = parseId(filters.filter("pipeline")) ?? start.pipelineId;
  const pipeline = pipelines.data?.find(({ id }) => id === pipelineId) ?? pipelines.data?.[0];
  const stage = crmOpportunityStages.find((one) => one === filters.filter("stage"));
  const query = { ...filters.query, stage, pipelineId: pipeline?.id, unattended: filters.priorityFlag };
  const list = useEspaceQuery(
    ["crm", "opportunities", query],
    pipeline && !start.isLoading ? () => crmApi.opportunities(query) : null,
  );
  useAnnouncedResults(list.data?.total ? countResults(list.data.total) : null);
  const stages = pipeline?.stages.filter((one) => !stage || one.stage === stage) ?? [];

  const [dialog, setDialog] = useState<Dialog | null>(null);
  // After a refusal, so that the next try doesn’t send the same old revision.
  const reload = () => void list.refetch();
  const move = useAction(
    ({ id, partnerName, assigneeName, currency, closedAt, ...input }: CrmOpportunity) =>
      crmApi.updateOpportunity(id, input),
    {
      success: (_, { pipelineStageId }) =>
        `Opportunité déplacée : ${stages.find(({ id }) => id === pipelineStageId)?.label}.`,
      failure: "Impossible de déplacer l’opportunité.",
      invalidates: [["crm"]],
      onError: reload,
    },
  );
  const dropOnStage = (deal: CrmOpportunity, stageId: number) => {
    const target = stages.find(({ id }) => id === stageId);
    if (!target) return;
    const stageMove = moveTo(target, deal);
    if (isClosedStage(target.stage)) setDialog({ kind: "opportunity", opportunity: deal, move: stageMove });
    else void move.run({ ...deal, ...stageMove });
  };

  const choosePipeline = (id: number) => filters.setFilters({ pipeline: String(id) });
  const isMounted = useIsMounted();
  /** A new deal may have gone into another pipeline. */
  const showPipelineOf = (deal: Pick<CrmOpportunity, "pipelineId">) => {
    if (deal.pipelineId && deal.pipelineId !== pipeline?.id && isMounted()) choosePipeline(deal.pipelineId);
  };
  const pipelineBar = <PipelineBar pipelines={pipelines.data ?? []} current={pipeline} onChoose={choosePipeline} />;
  // A phone keeps its room for the deals while there is a single pipeline.
  const hasChoice = (pipelines.data?.length ?? 0) > 1;
  const dialogProps = { partner, opportunity: dialog?.opportunity, onClose: () => setDialog(null) };
  return (
    <>
      <CrmCommercialBoard
        mode="opportunities"
        isEmbedded={Boolean(partner)}
        filters={filters}
        list={list}
        isWaiting={pipelines.isLoading || start.isLoading}
        onCreate={mayCreate && mayChange && sellsToPartner ? () => setDialog({ kind: "opportunity" }) : undefined}
        toolbar={
          <>
            {pipelines.error && (
              <div className="w-full">
                <ErrorPage
                  mode="banner"
                  title="Chargement des pipelines impossible"
                  error={pipelines.error}
                  onRetry={() => pipelines.refetch()}
                />
              </div>
            )}
            <div className={`contents ${hasChoice ? "" : "max-[761px]:hidden"}`}>{pipelineBar}</div>
          </>
        }
        filterFields={!hasChoice && <div className="p-2 min-[761px]:hidden">{pipelineBar}</div>}
      >
        {(deals) => (
          <CrmKanbanBoard
            columns={stages.map(({ id, label }) => ({
              id,
              title: label,
              items: deals.filter(({ pipelineStageId }) => pipelineStageId === id),
            }))}
            isPartial={(list.data?.total ?? 0) > crmRecordPageSize}
            canDrag={mayChange && Boolean(members) && !stage && !move.isPending}
            onMove={dropOnStage}
            renderItem={(opportunity, dragHandle) => (
              <OpportunityCard
                {...{ opportunity, dragHandle, mayQuote }}
                disabled={!members}
                onEdit={mayChange ? () => setDialog({ kind: "opportunity", opportunity }) : undefined}
                onPlan={mayCreate ? () => setDialog({ kind: "activity", opportunity }) : undefined}
              />
            )}
          />
        )}
      </CrmCommercialBoard>
      {members && dialog?.kind === "opportunity" && (
        <CrmOpportunityModal
          {...dialogProps}
          members={members}
          move={dialog.move}
          pipelines={pipelines.data ?? []}
          initialPipeline={pipeline}
          onFailure={reload}
          onSaved={showPipelineOf}
        />
      )}
      {members && dialog?.kind === "activity" && <CrmActivityModal {...dialogProps} members={members} />}
    </>
  );
};

/** The pipeline that holds a contact’s deals. The board stays on it, even when the deal that led there is closed. */
const useStartPipeline = (partner: CrmPartner | undefined) => {
  const query = { partnerId: partner?.id, limit: 1 };
  const first = useEspaceQuery(["crm", "opportunities", query], partner ? () => crmApi.opportunities(query) : null);
  const found = first.data?.items[0]?.pipelineId ?? null;
  const [pipelineId, setPipelineId] = useState(found);
  if (pipelineId === null && found !== null) setPipelineId(found);
  return { pipelineId, isLoading: first.isLoading };
};

/** A reopened deal keeps its 100 % or 0 %. */
const moveTo = ({ id, stage }: CrmPipelineStage, deal: CrmOpportunity): CrmStageMove => ({
  stage,
  pipelineStageId: id,
  probability: closingProbability(stage) ?? deal.probability,
  outcomeReason: null,
});

type PipelineBarProps = { pipelines: CrmPipeline[]; current?: CrmPipeline; onChoose: (id: number) => void };

const PipelineBar = ({ pipelines, current, onChoose }: PipelineBarProps) => (
  <div className="flex min-w-0 grow basis-md items-end gap-2">
    <div className="min-w-0 flex-1">
      <Select
        mode="label"
        label="Pipeline"
        options={pipelines.map(({ id, name }) => ({ value: id, label: name }))}
        value={current?.id}
        onChange={(value) => onChoose(Number(value))}
      />
    </div>
    {useMay()("crm.settings.manage") && (
      <WorkspaceLink href="/espace/crm/pipelines" title="Configurer les pipelines" className="btn-discret">
        <Settings2 size={20} strokeWidth={1.75} aria-hidden />
        <span className="max-sm:sr-only">Configurer les pipelines</span>
      </WorkspaceLink>
    )}
  </div>
);

export default CrmOpportunityBoard;
