import { Component, type ErrorInfo, type PropsWithChildren } from "react";
import { openLink } from "@/core/navigation/openLink";
import { NotFoundError, RouteRedirectError } from "@/core/navigation/routes/routeErrors";
import { loadPage } from "@/routing/routeTable";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageFailure } from "@/ui/page/status/PageFailure";
import { HomeLink } from "./HomeLink";
import { NotFoundScreen } from "./NotFoundScreen";

type RouteErrorBoundaryProps = PropsWithChildren<{
  /** The current history entry: the error is cleared when it changes. */
  routeKey: string;
}>;
/**
 * The error is wrapped in an object so that a thrown null or undefined still counts as caught.
 */
type RouteErrorBoundaryState = { routeKey: string; caught: { error: unknown } | null };

/** Turns a thrown redirect into a navigation, and any other error into the error screen. */
export class RouteErrorBoundary extends Component<RouteErrorBoundaryProps, RouteErrorBoundaryState> {
  override state: RouteErrorBoundaryState = { routeKey: this.props.routeKey, caught: null };

  /**
   * React calls this before every render, also the one an error causes: with an unchanged key it
   * must return null, or the error just caught would be lost.
   */
  static getDerivedStateFromProps({ routeKey }: RouteErrorBoundaryProps, state: RouteErrorBoundaryState) {
    return routeKey === state.routeKey ? null : { routeKey, caught: null };
  }

  static getDerivedStateFromError(error: unknown) {
    return { caught: { error } };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    // Navigation is a side effect, so it waits for the commit; the loader shows until the new
    // entry brings another routeKey.
    if (error instanceof RouteRedirectError) openLink(error.href, true);
    else console.error("Chargement de la page impossible", error, componentStack);
  }

  /**
   * An arrow function keeps "this" when PageFailure calls it. If loadPage rejects, setState isn't
   * reached and the error screen stays.
   */
  retry = async () => {
    await loadPage(window.location.pathname);
    this.setState({ caught: null });
  };

  override render() {
    const { caught } = this.state;
    if (!caught) return this.props.children;
    if (caught.error instanceof RouteRedirectError) return <LoadingBubble />;
    if (caught.error instanceof NotFoundError) return <NotFoundScreen />;
    return (
      <PageFailure
        error={caught.error}
        advice="Revenez à l’accueil pour continuer à utiliser Brevantil."
        labelledBy="mobile-route-error-title"
        action={<HomeLink />}
        onRetry={this.retry}
      />
    );
  }
}
