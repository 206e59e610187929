import { Component, type PropsWithChildren } from "react";

/** A piece of the frame: when it breaks it goes away, and the page stays. */
export class FramePiece extends Component<PropsWithChildren, { isBroken: boolean }> {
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
