import type { ComponentProps, ReactNode } from "react";
import { DetailList } from "@/ui/cards/DetailList";
import { ActiveStatus } from "./statusColumn";

type BalanceCardProps = ComponentProps<typeof DetailList> & {
  balance: string;
  active: boolean;
  /** To what makes up the balance. */
  links: ReactNode;
};

/** Opens the page of an account or a partner: its balance first, its state last. */
export const BalanceCard = ({ balance, details, active, links }: BalanceCardProps) => (
  <section className="card flex flex-col gap-4">
    <DetailList
      details={[
        [
          "Solde",
          <strong key="balance" className="font-semibold text-xl tabular-nums">
            {balance}
          </strong>,
        ],
        ...details,
        ["État", <ActiveStatus key="status" active={active} />],
      ]}
    />
    <div className="flex flex-wrap gap-2">{links}</div>
  </section>
);
