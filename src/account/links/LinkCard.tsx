import { CircleCheck, CircleDashed } from "lucide-react";
import type { PropsWithChildren, ReactNode } from "react";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { SectionHeader } from "@/ui/page/SectionHeader";

type LinkCardProps = PropsWithChildren<{
  titre: string;
  infos: string;
  isLinked: boolean;
  /** What links the account, as long as it isn’t. */
  entry: ReactNode;
}>;

export const LinkCard = ({ titre, infos, isLinked, entry, children }: LinkCardProps) => (
  <SectionHeader
    mode="card"
    titre={titre}
    infos={infos}
    action={
      <div className="flex flex-wrap items-center gap-3">
        {isLinked ? (
          <StatusBadge tone="good" icon={CircleCheck}>
            Associé
          </StatusBadge>
        ) : (
          <StatusBadge icon={CircleDashed}>Non associé</StatusBadge>
        )}
        {!isLinked && <div className="max-w-72 empty:hidden">{entry}</div>}
      </div>
    }
  >
    {children}
  </SectionHeader>
);
