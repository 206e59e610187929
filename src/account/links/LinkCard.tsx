import { CircleCheck, CircleDashed } from "lucide-react";
import type { PropsWithChildren, ReactNode } from "react";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { useMayHaveButton } from "../social/useMayHaveButton";

type LinkCardProps = PropsWithChildren<{
  titre: "Google" | "Facebook";
  infos: string;
  isLinked: boolean;
  /** What links the account, as long as it isn’t. */
  entry: ReactNode;
}>;

export const LinkCard = ({ titre, infos, isLinked, entry, children }: LinkCardProps) => {
  const hasEntry = useMayHaveButton(titre) && !isLinked;
  return (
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
          {/* Of a fixed width, since Google draws its button as wide as it finds the place. */}
          {hasEntry && <div className="min-h-10 w-63 min-[360px]:w-72 pointer-coarse:min-h-11">{entry}</div>}
        </div>
      }
    >
      {children}
    </SectionHeader>
  );
};
