import type { ComponentProps } from "react";
import { DetailList } from "@/ui/cards/DetailList";
import { ActiveStatus } from "./statusColumn";

type BalanceCardProps = ComponentProps<typeof DetailList> & { balance: string; active: boolean };

/** Opens the page of an account or a partner: its balance first, its state last. */
export const BalanceCard = ({ balance, details, active }: BalanceCardProps) => (
  <section className="card">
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
  </section>
);
