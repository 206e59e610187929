import type { LucideIcon } from "lucide-react";
import type { PropsWithChildren, ReactNode } from "react";

type AccountNoticeProps = PropsWithChildren<{
  title: ReactNode;
  text: ReactNode;
  icon?: LucideIcon;
  /** A picture that says what the notice is about, in the icon's place. */
  media?: ReactNode;
  role?: "alert" | "status";
}>;

/** Stands where there is nothing to fill in: what happened, and the buttons that lead further. */
export const AccountNotice = ({ title, text, icon: Icon, media, role = "alert", children }: AccountNoticeProps) => (
  <section role={role} className="flex flex-col gap-4 text-center">
    <div className="flex flex-col items-center gap-1">
      {media}
      {Icon && <Icon size={24} strokeWidth={1.75} aria-hidden className="my-1 text-accent" />}
      <h2 className="text-lg font-semibold">{title}</h2>
      <p className="text-muted">{text}</p>
    </div>
    {children}
  </section>
);
