import { type ComponentType, Suspense, useLayoutEffect } from "react";
import { createStore, useStore } from "../../session/createStore";
import { onPageReturn } from "../../session/onPageReturn";

type Loaded<Props> = ComponentType<Props> | { default: ComponentType<Props> };

type DynamicOptions = {
  loading?: ComponentType;
  /** For a piece that has no place on the screen: a failed load shows nothing, and is retried when the page comes back. */
  silent?: boolean;
};

type LoadState<Props> = { Component: ComponentType<Props> | null; isLoading: boolean; hasFailed: boolean };

/**
 * A component whose code is loaded when it is first shown. If the code doesn't arrive, only this component fails; it is
 * requested again by "Réessayer" and at the next mount.
 */
export const dynamic = <Props extends object>(
  load: () => Promise<Loaded<Props>>,
  { loading: Loading, silent = false }: DynamicOptions = {},
) => {
  // A store rather than `lazy`, which remembers a failure and holds its fallback for 300 ms.
  const store = createStore<LoadState<Props>>({ Component: null, isLoading: false, hasFailed: false });

  const loadCode = async () => {
    const { Component, isLoading, hasFailed } = store.get();
    if (Component || isLoading) return;
    store.set({ Component, isLoading: true, hasFailed });
    try {
      const loaded = await load();
      store.set({ Component: "default" in loaded ? loaded.default : loaded, isLoading: false, hasFailed });
    } catch (error) {
      console.error("Une partie de la page n’a pas pu être chargée", error);
      store.set({ Component: null, isLoading: false, hasFailed: true });
    }
  };

  return (props: Props) => {
    const { Component, isLoading, hasFailed } = useStore(store);
    useLayoutEffect(() => {
      if (Component) return;
      loadCode();
      if (silent) return onPageReturn(loadCode);
    }, [Component]);

    const fallback = Loading && <Loading />;
    if (Component) {
      return (
        <Suspense fallback={fallback}>
          <Component {...props} />
        </Suspense>
      );
    }
    if (isLoading || !hasFailed) return fallback;
    return !silent && <LoadFailure onRetry={loadCode} />;
  };
};

/** An update renames the files, and older web views remember a failed `import()` until the page is reloaded. */
const LoadFailure = ({ onRetry }: { onRetry: () => void }) => (
  <div
    role="alert"
    // That of a window stands at the end of a long page: it stays in sight, above the phone's dock.
    className="sticky bottom-20 z-1 flex flex-wrap items-center justify-center gap-x-2 rounded-card border border-line bg-surface p-2 text-muted text-sm"
  >
    Chargement impossible.
    <button type="button" className="btn-discret" onClick={onRetry}>
      Réessayer
    </button>
    {navigator.onLine && (
      <button type="button" className="btn-discret" onClick={() => window.location.reload()}>
        Recharger la page
      </button>
    )}
  </div>
);
