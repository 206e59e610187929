import type { PropsWithChildren } from "react";

const sides = {
  incoming: "self-start ml-6 rounded-bl-sm bg-canvas",
  outgoing: "self-end rounded-br-sm bg-accent text-on-accent",
};

/** The frame of a message, on the side of whoever wrote it. */
export const ChatBalloon = ({ isOutgoing, children }: PropsWithChildren<{ isOutgoing: boolean }>) => (
  <div
    className={`group wrap-anywhere relative max-w-4/5 whitespace-pre-wrap text-pretty rounded-card px-3 py-2 ${sides[isOutgoing ? "outgoing" : "incoming"]}`}
  >
    {children}
  </div>
);
