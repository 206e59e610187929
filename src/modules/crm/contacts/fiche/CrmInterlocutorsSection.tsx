import { Plus, Users } from "lucide-react";
import { useState } from "react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { FtTable, type FtTableColumn } from "@/ui/table/FtTable";
import { crmApi } from "../../crmApi";
import type { CrmInterlocutor } from "../../records/contact";
import { CallLink, MailLink } from "../contactLinks";
import { CrmInterlocutorDialog } from "./CrmInterlocutorDialog";

const columns: FtTableColumn<CrmInterlocutor>[] = [
  { key: "name", header: "Nom", render: ({ name, isPrimary }) => (isPrimary ? `${name} · Principal` : name) },
  { key: "role", header: "Fonction", render: ({ role }) => role },
  { key: "email", header: "Email", render: ({ email }) => (email ? <MailLink email={email} /> : "—") },
  {
    key: "telephone",
    header: "Téléphone",
    render: ({ telephone }) => telephone && <CallLink telephone={telephone} />,
  },
];

export const CrmInterlocutorsSection = ({ partnerId, mayEdit }: { partnerId: number; mayEdit: boolean }) => {
  const may = useMay();
  const interlocutors = useEspaceQuery(["crm", "contacts", partnerId], () => crmApi.contacts(partnerId));

  const [dialog, setDialog] = useState<{ interlocutor?: CrmInterlocutor } | null>(null);
  const actions: FtTableColumn<CrmInterlocutor> = {
    key: "actions",
    header: "Actions",
    render: (interlocutor) => (
      <Button look="quiet" onClick={() => setDialog({ interlocutor })}>
        Modifier
      </Button>
    ),
  };

  return (
    <section className="flex flex-col gap-3">
      <SectionHeader
        titre="Interlocuteurs"
        infos="Les personnes associées à cette relation commerciale"
        action={
          may("crm.create") && (
            <Button icon={Plus} onClick={() => setDialog({})}>
              Ajouter un interlocuteur
            </Button>
          )
        }
      >
        <QueryView
          query={interlocutors}
          loading="Chargement des interlocuteurs"
          errorTitle="Chargement des interlocuteurs impossible"
          empty={
            <EmptyState
              icon={Users}
              isAllowed={may("crm.create")}
              titre="Aucun interlocuteur"
              text="Ajoutez les personnes à contacter dans cette entreprise."
            />
          }
        >
          {(rows) => (
            <FtTable rows={rows} columns={mayEdit ? [...columns, actions] : columns} getRowKey={({ id }) => id} />
          )}
        </QueryView>
      </SectionHeader>
      {dialog && (
        <CrmInterlocutorDialog
          partnerId={partnerId}
          {...dialog}
          onFailure={() => interlocutors.refetch()}
          onClose={() => setDialog(null)}
        />
      )}
    </section>
  );
};
