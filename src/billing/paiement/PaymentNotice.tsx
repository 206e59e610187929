/*
 * Draws the visual state of a payment and the card that can surround it. A state picks an icon and
 * colour from one table, and the caller supplies the wording, so the notice itself holds no text.
 * Both the checkout's free path and the tracking dialog use it.
 */
import { CircleCheck, CircleSlash, CircleX, Clock, LoaderCircle, type LucideIcon, ShieldAlert } from "lucide-react";
import type { PropsWithChildren } from "react";
import type { PaymentState } from "./tracking/paymentState";

type ShownState = PaymentState | "checking";

const working = { icon: LoaderCircle, look: "animate-spin text-accent" };
/**
 * Typed over every shown state, so a new payment state without a mark doesn't compile.
 */
const marks: Record<ShownState, { icon: LucideIcon; look: string }> = {
  pending: working,
  checking: working,
  provisioning: working,
  paid: { icon: CircleCheck, look: "text-success" },
  failed: { icon: CircleX, look: "text-danger" },
  expired: { icon: Clock, look: "text-warning" },
  cancelled: { icon: CircleSlash, look: "text-muted" },
  review: { icon: ShieldAlert, look: "text-warning" },
};

export type NoticeTexts = {
  title: string;
  text: string;
  /** What is being waited for, for screen readers. */
  loading?: string;
};

/** A payment's state: its mark, the page's heading unless a dialog has its own, and a sentence. */
export const PaymentNotice = ({ state, title, text, loading }: Partial<NoticeTexts> & { state: ShownState }) => {
  const { icon: Icon, look } = marks[state];
  // Hidden from screen readers, since a bare icon says nothing; the `loading` text names it
  // through the status wrapper below.
  const icon = <Icon size={40} strokeWidth={1.75} aria-hidden className={look} />;
  return (
    <div aria-live="polite" className="flex flex-col items-center gap-3 py-4 text-center">
      {loading ? (
        <span role="status" aria-label={loading}>
          {icon}
        </span>
      ) : (
        icon
      )}
      {title && <h1 className="text-balance font-semibold text-xl">{title}</h1>}
      <p className="max-w-md text-muted">{text}</p>
    </div>
  );
};

export const PaymentCard = ({ children }: PropsWithChildren) => (
  <section className="card mx-auto flex w-full max-w-lg flex-col gap-3 sm:p-6">{children}</section>
);
