import { type ComponentProps, lazy, Suspense } from "react";

const ToastStack = lazy(() => import("./ToastStack"));

/** Where the toasts of the page appear. Its code comes after the page, and before the first toast is needed. */
export const ToastHost = (props: ComponentProps<typeof ToastStack>) => (
  <Suspense>
    <ToastStack {...props} />
  </Suspense>
);
