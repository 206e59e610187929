/*
 * Catches what one page throws while rendering and chooses by the error's class: a redirect shows
 * nothing and navigates, a refusal shows its own page, and the rest shows a failure that can be
 * retried. The error stays in the state until the URL changes or a retry has loaded.
 */
import { Component, type PropsWithChildren } from "react";
import { PageRefusedError, RouteRedirectError } from "@/core/navigation/routes/routeErrors";
import { PageFailure } from "@/ui/page/status/PageFailure";
import { RefusedPage } from "../../modules/guards/RefusedPage";

type PageErrorBoundaryProps = PropsWithChildren<{
  /** The error is cleared when this changes. */
  url: string;
  onRedirect: (href: string) => void;
  /** Loads the page’s code again. */
  onRetry: () => Promise<void>;
}>;
/**
 * The error is wrapped in an object, so that even a thrown `null` counts as caught.
 */
type PageErrorBoundaryState = { url: string; caught: { error: unknown } | null };

/** Keeps one page’s error from unmounting the pages beside it. */
export class PageErrorBoundary extends Component<PageErrorBoundaryProps, PageErrorBoundaryState> {
  override state: PageErrorBoundaryState = { url: this.props.url, caught: null };

  static getDerivedStateFromProps({ url }: PageErrorBoundaryProps, state: PageErrorBoundaryState) {
    return url === state.url ? null : { url, caught: null };
  }

  static getDerivedStateFromError(error: unknown) {
    return { caught: { error } };
  }

  override componentDidCatch(error: unknown) {
    // Navigating is a side effect, so it waits for the commit; `render` has returned null by then.
    if (error instanceof RouteRedirectError) this.props.onRedirect(error.href);
    else console.error("Chargement de la page impossible", error);
  }

  retry = async () => {
    // Clearing the error renders the page again, so its code must load first. If loading rejects,
    // the failure stays on screen.
    await this.props.onRetry();
    this.setState({ caught: null });
  };

  override render() {
    const { caught } = this.state;
    if (!caught) return this.props.children;
    if (caught.error instanceof RouteRedirectError) return null;
    if (caught.error instanceof PageRefusedError) return <RefusedPage />;
    return (
      <PageFailure
        mode="module"
        error={caught.error}
        advice="Les autres pages de l’espace restent ouvertes."
        onRetry={this.retry}
      />
    );
  }
}
