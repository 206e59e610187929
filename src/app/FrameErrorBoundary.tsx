import { Component, type PropsWithChildren } from "react";

/** Hides a part of the frame that throws, so that the page stays. */
export class FrameErrorBoundary extends Component<PropsWithChildren, { isBroken: boolean }> {
  override state = { isBroken: false };

  static getDerivedStateFromError() {
    return { isBroken: true };
  }

  override componentDidCatch(error: unknown) {
    console.error("Une partie du cadre ne peut pas être affichée", error);
  }

  override render() {
    return this.state.isBroken ? null : this.props.children;
  }
}
