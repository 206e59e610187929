import type { ComponentProps, ReactNode } from "react";
import { useMay } from "@/core/workspace/useMay";
import { QueryView } from "@/ui/data/QueryView";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { AddButton } from "../widgets/AddButton";

type ConfigurationPageProps<Data> = {
  titre: string;
  infos: string;
  addLabel: string;
  onAdd: () => void;
  query: ComponentProps<typeof QueryView<Data>>["query"];
  loading: string;
  /** The list and its dialog, which both start from loaded data. */
  children: (data: Data, mayAdd: boolean) => ReactNode;
};

/** The frame that the pages of types, categories and custom fields share. */
export const ConfigurationPage = <Data,>({
  titre,
  infos,
  addLabel,
  onAdd,
  query,
  loading,
  children,
}: ConfigurationPageProps<Data>) => {
  const mayAdd = useMay()("assets.create");
  const addButton = mayAdd && <AddButton label={addLabel} disabled={query.data === undefined} onClick={onAdd} />;
  return (
    <PageHeader titre={titre} infos={infos} isReadOnly={!mayAdd} action={addButton} actionApresMenu>
      <QueryView query={query} loading={loading}>
        {(data) => <div className="flex flex-col gap-3">{children(data, mayAdd)}</div>}
      </QueryView>
    </PageHeader>
  );
};
