/*
 * Wraps a lazily loaded component in its own Suspense boundary, with an optional loading sign.
 * Call it outside rendering: a new component type on each render would lose its state.
 */
import { type ComponentType, lazy, Suspense } from "react";

type Loaded<Props> = ComponentType<Props> | { default: ComponentType<Props> };

/** A component whose code is fetched when it is first shown. */
export const dynamic = <Props extends object>(
  load: () => Promise<Loaded<Props>>,
  { loading: Loading }: { loading?: ComponentType } = {},
) => {
  const Component = lazy(async () => {
    const loaded = await load();
    // lazy expects an object with a default key, so a bare component is wrapped in one.
    return "default" in loaded ? loaded : { default: loaded };
  });
  return (props: Props) => (
    <Suspense fallback={Loading && <Loading />}>
      <Component {...props} />
    </Suspense>
  );
};
