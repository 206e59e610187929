import type { ComponentProps, PropsWithChildren } from "react";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { StartAssistantConversation } from "../messenger/StartAssistantConversation";
import { useReaderContext } from "./useReaderContext";

/** A reader's page, in the name of their library. */
export const PrivateCatalogue = ({
  children,
  ...header
}: PropsWithChildren<Pick<ComponentProps<typeof PageHeader>, "infos" | "backHref">>) => {
  const { data: library } = useReaderContext();
  return (
    <PageHeader
      titre={library?.nom ?? "Médiathèque privée"}
      {...header}
      action={
        library && (
          <StartAssistantConversation espaceId={library.espaceId} reference={null} labelClassName="max-sm:sr-only" />
        )
      }
    >
      <div className="grid gap-6">{children}</div>
    </PageHeader>
  );
};
