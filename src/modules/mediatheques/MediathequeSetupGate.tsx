import { Monitor } from "lucide-react";
import type { PropsWithChildren } from "react";
import { useWorkspacePathname } from "@/core/navigation/workspaceNavigation";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { InlineAlert } from "@/ui/feedback/InlineAlert";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { showToast } from "@/ui/toasts/showToast";
import { ModuleInstallLink } from "@/workspace/modules/install/ModuleInstallLink";
import { ModuleShell } from "@/workspace/modules/ModuleShell";
import { isCataloguePath } from "./isCataloguePath";
import { mediathequeModuleConfig } from "./mediathequeMenus";
import { libraryApi } from "./mediathequesApi";

const useConfigurationStatus = (isRequired: boolean) =>
  useEspaceQuery(["mediatheques", "configuration"], isRequired ? libraryApi.configurationStatus : null, {
    refreshEvery: (status) => (status?.hasAssociatedSoftware ? 30_000 : 5000),
    refreshOnFocus: true,
  });

type ConfigurationStatus = ReturnType<typeof useConfigurationStatus>;

/** The module's frame, which shows the catalogue once a computer of the library is associated with the workspace. */
export const MediathequeSetupGate = ({ children }: PropsWithChildren) => {
  const isRequired = isCataloguePath(useWorkspacePathname());
  const status = useConfigurationStatus(isRequired);
  const isOpen = !isRequired || status.data?.hasAssociatedSoftware === true;
  return (
    <ModuleShell {...mediathequeModuleConfig} hideNavigation={!isOpen}>
      {isOpen ? children : <SetupNotice status={status} />}
    </ModuleShell>
  );
};

const SetupNotice = ({ status }: { status: ConfigurationStatus }) => {
  const may = useMay();
  if (status.data) return may("espace.modules.manage") ? <SetupPanel status={status} /> : <SetupRestricted />;
  // A new attempt resets `isError`: the notice would come and go with each.
  return status.errorUpdateCount > 0 ? <StatusFailure status={status} /> : <StatusLoading />;
};

const StatusLoading = () => (
  <PageHeader titre="Médiathèque" infos="Vérification des logiciels associés">
    <LoadingBubble label="Vérification des logiciels associés" />
  </PageHeader>
);

const StatusFailure = ({ status }: { status: ConfigurationStatus }) => {
  const text = "Impossible de vérifier les logiciels associés à cet espace.";
  const retryButton = (
    <Button disabled={status.isFetching} onClick={() => status.refetch()}>
      Réessayer
    </Button>
  );
  return (
    <PageHeader titre="Médiathèque" infos={text}>
      <EmptyState titre="Configuration indisponible" text={text} action={retryButton} />
    </PageHeader>
  );
};

const SetupRestricted = () => (
  <PageHeader titre="Configurer la médiathèque">
    <EmptyState
      icon={Monitor}
      titre="Aucun logiciel associé"
      text="Demandez à un responsable de cet espace de connecter le premier logiciel Brevantil Médiathèques."
    />
  </PageHeader>
);

const SetupPanel = ({ status }: { status: ConfigurationStatus }) => {
  const check = useAction(() => status.refetch({ throwOnError: true }), {
    inlineError: true,
    onSuccess: ({ data }) =>
      data?.hasAssociatedSoftware || showToast("info", "Aucun logiciel n’est encore associé à cet espace."),
  });
  return (
    <PageHeader
      titre="Configurer la médiathèque"
      infos="Connectez le premier logiciel Brevantil Médiathèques pour ouvrir le catalogue."
    >
      <EmptyState
        icon={Monitor}
        titre="Aucun logiciel associé"
        text="Installez l’extension Médiathèque sur l’ordinateur qui contient vos œuvres, et associez-la à cet espace. Le catalogue s’ouvre dès qu’elle est connectée."
        action={
          <>
            <ModuleInstallLink moduleKey="mediatheques" />
            <Button busy={check.isPending} onClick={check.run}>
              Vérifier la connexion
            </Button>
          </>
        }
      />
      <InlineAlert error={status.error} />
    </PageHeader>
  );
};
