import { Logo } from "../page/Logo";

/** Covers the window while nothing of the page can be shown yet. */
export const AppBootstrapLoader = ({ label }: { label: string }) => (
  <div
    role="status"
    aria-busy
    aria-live="polite"
    aria-label={label}
    data-app-bootstrap-loader="true"
    className="fixed inset-0 z-20 grid place-items-center bg-canvas in-data-[navigation-pending=true]:hidden"
  >
    {/* Delayed, so that a fast load doesn't flash the logo. */}
    <div className="transition-opacity delay-150 starting:opacity-0">
      <Logo className="w-45 animate-breathe" />
    </div>
  </div>
);
