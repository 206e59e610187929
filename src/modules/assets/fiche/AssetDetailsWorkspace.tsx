/*
 * Frames the content of an asset's tab with the page header, the error banner, the identity card
 * and the tab bar. The tab passes in its bundle state, and gets the loaded bundle back through
 * `children`, which is called only once there is one. The path decides which tab is marked and
 * which shortcuts are shown. The right to change the asset, read from the same state, decides
 * whether the header action and the buttons of the card appear. The sale dialog opens over
 * whichever tab is shown.
 */
import { ArrowUpDown, Coins, FileText, HandCoins, History, LayoutDashboard, Settings, Wrench } from "lucide-react";
import { Fragment, type ReactNode, useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { useWorkspacePathname, useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { useToday } from "@/core/workspace/espaceTime";
import { Button } from "@/ui/buttons/Button";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";
import { assetPagePath } from "../assetPagePath";
import { type Asset, hasLeftFleet } from "../records/asset";
import type { AssetBundle } from "../records/bundle";
import { AssetQrButton } from "../widgets/AssetQrButton";
import { AssetStatusBadge } from "../widgets/AssetStatusBadge";
import type { AssetBundleState } from "./useAssetBundle";
import { useExitReminder } from "./useExitReminder";

/**
 * The segment is the end of the tab's address and is compared with the one in the current path.
 * The empty segment stands for the first tab, at the address of the asset itself.
 */
const assetDetailTabs = [
  { label: "Overview", segment: "", icon: LayoutDashboard },
  { label: "Timeline", segment: "timeline", icon: History },
  { label: "Repairs", segment: "repairs", icon: Wrench },
  { label: "Transfers", segment: "transfers", icon: ArrowUpDown },
  { label: "Files", segment: "files", icon: FileText },
  { label: "Financial", segment: "financial", icon: Coins },
  { label: "Settings", segment: "settings", icon: Settings },
];

/** Imported lazily: most visits only look something up. */
const AssetEventModal = dynamic(async () => (await import("./timeline/AssetEventModal")).AssetEventModal);

/**
 * The segments must be those of the tabs above, because the buttons lead there and hide on their
 * own tab.
 */
const assetChanges = [
  { label: "Réparer", segment: "repairs", icon: Wrench },
  { label: "Transférer", segment: "transfers", icon: ArrowUpDown },
];

/**
 * Takes the part after the id: "/espace/assets/a/repairs" splits into "", "espace", "assets", "a"
 * and "repairs", so index 4 is "repairs". At "/espace/assets/a" there is no index 4, and the empty
 * text matches the first tab.
 */
const useShownSegment = () => useWorkspacePathname().split("/")[4] ?? "";

type AssetDetailsWorkspaceProps = {
  titre: string;
  infos: string;
  isReadOnly?: boolean;
  /** A write: shown only to those who may change the asset. */
  action?: ReactNode;
  /**
   * Carries the query, the error with its retry, and the right to change the asset. The frame
   * reads it and lends it to the sale dialog.
   */
  state: AssetBundleState;
  /** Mounted anew for each asset: a form that stands here is never saved on another one. */
  children: (bundle: AssetBundle) => ReactNode;
};

/** The frame of an asset’s seven tabs. */
export const AssetDetailsWorkspace = ({
  titre,
  infos,
  isReadOnly,
  action,
  state,
  children,
}: AssetDetailsWorkspaceProps) => {
  const { data: bundle, isFetching } = state.query;
  // Stands before the early return because hooks must run in the same order on each render. It is
  // therefore also called while the bundle is still undefined.
  const exitReminder = useExitReminder(bundle);
  // The skeleton is for a first load only. After a failed one there is no bundle either, but the
  // error lets the page through, so that the banner and its retry can be shown.
  if (!bundle && !state.error) {
    return (
      <div role="status" aria-busy aria-label="Chargement de l’asset">
        <ListSkeleton />
      </div>
    );
  }
  // Data and error can be present together: after a failed refresh the banner stands above the
  // asset as last loaded, and its title says so. With an error alone, the header has no record
  // name and no action, and nothing follows the banner. The key on the uid also covers the
  // identity card, so a sale dialog left open for one asset doesn't pass to the next.
  return (
    <PageHeader
      titre={titre}
      recordName={bundle?.asset.name}
      infos={infos}
      isReadOnly={isReadOnly}
      action={bundle && state.mayChange && action}
      backHref="/espace/assets"
    >
      <div className="@container flex flex-col gap-3 sm:gap-4">
        {isFetching && <LoadingBubble label="Actualisation de l’asset" />}
        {state.error && (
          <ErrorPage
            mode="banner"
            title={bundle ? "Actualisation de l’asset impossible" : "Chargement de l’asset impossible"}
            error={new Error(state.error)}
            isTold={state.isErrorTold}
            onRetry={state.retry}
          />
        )}
        {bundle && (
          <Fragment key={bundle.asset.uid}>
            <div className="card p-0">
              <AssetIdentity
                asset={bundle.asset}
                actions={state.mayChange && <AssetActions asset={bundle.asset} state={state} />}
              />
              <AssetTabBar uid={bundle.asset.uid} />
            </div>
            {hasLeftFleet(bundle.asset.status) && <p className="whitespace-pre-line empty:hidden">{exitReminder}</p>}
            {children(bundle)}
          </Fragment>
        )}
      </div>
    </PageHeader>
  );
};

const AssetIdentity = ({ asset, actions }: { asset: Asset; actions: ReactNode }) => {
  // The descriptive fields may be missing, and the line under the name skips the empty ones before
  // joining. With type "Froid", no category, no brand and model "X2" it reads "Froid · X2",
  // without a stray separator.
  const { uid, code, name, typeName, categoryName, brand, model, status } = asset;
  return (
    <div className="grid @3xl:grid-cols-[auto_1fr_auto] grid-cols-[auto_1fr] items-center @3xl:gap-x-4 gap-x-3 gap-y-2 @3xl:p-4 p-3">
      <div className="flex self-start @max-3xl:[&>button>*]:w-18!">
        <AssetQrButton code={code} assetId={uid} />
      </div>
      <div className="wrap-anywhere min-w-0">
        <p className="flex flex-wrap items-center gap-x-2 text-muted text-sm">
          {code}
          <AssetStatusBadge status={status} />
        </p>
        <h2 className="font-semibold @3xl:text-xl text-lg/5.5">{name}</h2>
        <p className="text-muted @max-3xl:text-sm/4.5">
          {[typeName, categoryName, [brand, model].filter(Boolean).join(" ")].filter(Boolean).join(" · ")}
        </p>
      </div>
      {actions}
    </div>
  );
};

/** The ways to the tabs that record a change of the asset, and its sale. What has left offers none. */
const AssetActions = ({ asset: { uid, status, stockTracking }, state }: { asset: Asset; state: AssetBundleState }) => {
  const router = useWorkspaceRouter();
  const shownSegment = useShownSegment();
  const eventDate = useToday();
  // The dialog depends on this flag and not on the status. A sale that takes the asset out of the
  // fleet removes the buttons, but leaves the dialog mounted until it closes itself. It is mounted
  // only while open, so its code is first needed at the first sale, and each opening starts from
  // the preset title and today's date.
  const [isSelling, setSelling] = useState(false);
  return (
    <>
      {!hasLeftFleet(status) && (
        <div className="@max-3xl:col-span-full flex @max-3xl:*:grow gap-2 @max-sm:*:[button]:px-2.5 @max-sm:*:[button]:text-sm @max-md:[&>button>svg]:hidden">
          {assetChanges.map(
            ({ label, segment, icon }) =>
              // On its own tab it would lead nowhere.
              segment !== shownSegment && (
                <Button key={segment} icon={icon} onClick={() => router.push(assetPagePath(uid, segment))}>
                  {label}
                </Button>
              ),
          )}
          {!stockTracking && (
            <Button icon={HandCoins} onClick={() => setSelling(true)}>
              Vendre
            </Button>
          )}
        </div>
      )}
      {/* On the page itself stands only what says that the form didn’t arrive. */}
      <div className="col-span-full empty:hidden">
        {isSelling && (
          <AssetEventModal
            uid={uid}
            state={state}
            startsWith={{ eventType: "vente", title: "Vente du bien", eventDate }}
            open
            onClose={() => setSelling(false)}
          />
        )}
      </div>
    </>
  );
};

/** Where it is narrow the tabs take two rows of the same columns, so that none is out of sight. */
const AssetTabBar = ({ uid }: { uid: string }) => {
  // The segments are distinct, so at most one tab is current, and an unknown segment marks none.
  // The styles hang on `aria-current`: it has to be undefined on the other tabs, as the
  // `aria-[current]` variants look only for its presence.
  const shownSegment = useShownSegment();
  return (
    <nav aria-label="Détail de l’asset" className="grid @2xl:flex grid-cols-4 border-line border-t p-1">
      {assetDetailTabs.map(({ label, segment, icon: Icon }) => (
        <WorkspaceLink
          key={segment}
          href={assetPagePath(uid, segment)}
          aria-current={segment === shownSegment ? "page" : undefined}
          className="flex min-h-10 pointer-coarse:min-h-11 grow items-center justify-center @3xl:gap-2 gap-1 rounded-control text-muted @max-3xl:text-sm hover:bg-accent-soft aria-[current]:bg-accent-soft aria-[current]:font-semibold aria-[current]:text-accent"
        >
          <Icon size={16} strokeWidth={1.75} aria-hidden className="@max-md:hidden shrink-0" />
          {label}
        </WorkspaceLink>
      ))}
    </nav>
  );
};
