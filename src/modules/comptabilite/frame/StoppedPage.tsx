import { Component, type PropsWithChildren } from "react";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { ErrorPage } from "@/ui/page/status/ErrorPage";

/** Thrown by a page that has nothing to show, such as that of an unknown journal. Its sentence says why. */
export class StoppedPageError extends Error {}

type StoppedPageProps = PropsWithChildren<{
  /** The error is cleared when this changes. */
  url: string;
}>;
type StoppedPageState = { url: string; caught: { error: unknown } | null };

/** Shows that sentence under the module’s menu. Any other error goes on to the error screen. */
export class StoppedPage extends Component<StoppedPageProps, StoppedPageState> {
  override state: StoppedPageState = { url: this.props.url, caught: null };

  static getDerivedStateFromProps({ url }: StoppedPageProps, state: StoppedPageState) {
    return url === state.url ? null : { url, caught: null };
  }

  static getDerivedStateFromError(error: unknown) {
    return { caught: { error } };
  }

  override render() {
    const { caught } = this.state;
    if (!caught) return this.props.children;
    if (!(caught.error instanceof StoppedPageError)) throw caught.error;
    return (
      <PageHeader titre="Comptabilité">
        <ErrorPage mode="banner" error={caught.error} showRetry={false} />
      </PageHeader>
    );
  }
}
