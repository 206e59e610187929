import { Boxes, FileSpreadsheet } from "lucide-react";
import { useEffect, useEffectEvent, useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { Pager } from "@/ui/data/Pager";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { useListState } from "@/ui/data/useListState";
import { CardsSkeleton } from "@/ui/feedback/CardsSkeleton";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { assetsApi } from "../assetsApi";
import type { AssetListQuery } from "../records/asset";
import { AddButton } from "../widgets/AddButton";
import { AssetRegisterCard } from "./AssetRegisterCard";
import {
  assetSortGroup,
  chipsOfAddress,
  filtersOfChips,
  type RegisterFilter,
  registerFilterGroups,
} from "./registerFilters";
import { useAssetCreation } from "./useAssetCreation";
import { useAssetReferences } from "./useAssetReferences";
import { type FilterLists, useFilterLists } from "./useFilterLists";

const pageSize = 12;

const AssetRegisterPage = () => {
  const may = useMay();
  const params = useWorkspaceSearchParams();
  const { references, isLoading, isReloading, retryFailed } = useAssetReferences();
  const mayCreate = may("assets.create");
  const creation = useAssetCreation({ mayCreate, references, isReloading, onRetry: retryFailed });
  const filterLists = useFilterLists(references);
  // A type or a category of the address only counts once it is known: the whole list must not show first.
  const awaitsFilters = (isLoading || filterLists.isLoading) && (params.has("typeId") || params.has("categoryId"));

  return (
    <PageHeader
      titre="Mes biens"
      infos="Retrouvez vos biens, leur état, leur emplacement et leur entretien."
      actionApresMenu
      action={
        <>
          {mayCreate && <AddButton label="Enregistrer un asset" onClick={creation.ask} />}
          {creation.dialog}
          <WorkspaceLink href="/espace/assets/import-export" title="Import / Export" className="btn-blanc">
            <FileSpreadsheet size={20} strokeWidth={1.75} aria-hidden />
            <span className="max-sm:sr-only">Import / Export</span>
          </WorkspaceLink>
        </>
      }
    >
      {awaitsFilters ? (
        <div role="status" aria-busy aria-label="Chargement des assets">
          <CardsSkeleton cards={6} />
        </div>
      ) : (
        <AssetList filterLists={filterLists.lists} mayCreate={mayCreate} />
      )}
    </PageHeader>
  );
};

type AssetListProps = { filterLists: FilterLists | null; mayCreate: boolean };

const AssetList = ({ filterLists, mayCreate }: AssetListProps) => {
  const currency = useAccountingCurrency();
  const filterGroups = registerFilterGroups(filterLists);
  const chips = chipsOfAddress(filterGroups, useWorkspaceSearchParams());
  const { status, typeId, categoryId } = filtersOfChips(chips);
  const { search, setSearch, debouncedSearch, setFilters, page, setPage } = useListState<RegisterFilter>({
    inUrl: true,
  });
  const [sort, setSort] = useState("updatedAt");
  const [savedNames, setSavedNames] = useState<string[]>([]);

  const query: AssetListQuery = {
    search: debouncedSearch,
    status: [status],
    typeId: [typeId],
    categoryId: [categoryId],
    page,
    limit: pageSize,
    sort,
  };
  const list = useEspaceQuery(["assets", "list", query, currency], () => loadAssets(query, currency), {
    keepPrevious: true,
  });
  const isNarrowed = [debouncedSearch.trim(), status, typeId, categoryId].some(Boolean);
  const pageCount = Math.max(1, Math.ceil((list.data?.total ?? 0) / pageSize));
  const hasShrunk = list.data !== undefined && !list.isFetching && page > pageCount;
  const openLastPage = useEffectEvent(() => setPage(pageCount));
  useEffect(() => {
    if (hasShrunk) openLastPage();
  }, [hasShrunk]);

  return (
    <div className="flex flex-col gap-3 sm:gap-4">
      <SmartInput
        placeholder="Rechercher code, nom, série, marque…"
        value={search}
        onSearchChange={setSearch}
        filterGroups={filterGroups}
        initialFilters={chips}
        onFiltersChange={(chosen) => setFilters(filtersOfChips(chosen))}
        groupByGroups={[assetSortGroup]}
        onGroupByChange={(choice) => setSort(choice?.optionId ?? "updatedAt")}
        savedFavorites={savedNames}
        onSaveFavorite={(name) => setSavedNames([...new Set([...savedNames, name])])}
        scannerEnabled
        scannerLabel="Scanner un asset"
      />
      <QueryView
        query={list}
        loading="Chargement des assets"
        skeleton={<CardsSkeleton cards={6} />}
        failure="assets_frontend_error_invalid"
      >
        {({ items, total }) =>
          total === 0 ? (
            <EmptyState
              icon={Boxes}
              isAllowed={mayCreate}
              titre="Aucun asset"
              text="Enregistrez un premier bien physique pour initialiser l’inventaire et activer le suivi du cycle de vie."
              isSearch={isNarrowed}
            />
          ) : (
            <>
              <CardAccueilGrid variant="asset">
                {items.map((asset) => (
                  <AssetRegisterCard key={asset.id} asset={asset} />
                ))}
              </CardAccueilGrid>
              <Pager
                page={page}
                pageSize={pageSize}
                rowCount={Math.min(pageSize, total - (page - 1) * pageSize)}
                total={total}
                summary={`${page} / ${pageCount}`}
                onPageChange={setPage}
              />
            </>
          )
        }
      </QueryView>
    </div>
  );
};

const loadAssets = async (query: AssetListQuery, currency: string) => {
  const { items, total } = await assetsApi.list(query);
  if (!Array.isArray(items)) throw new Error("assets_list_items_invalid");
  if (!Number.isFinite(total)) throw new Error("assets_list_total_invalid");
  if (items.some((asset) => asset.currency !== currency)) throw new Error("asset_currency_mismatch");
  return { items, total };
};

export default AssetRegisterPage;
