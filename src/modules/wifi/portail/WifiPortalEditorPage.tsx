/*
 * Lets a user edit and save the portal design of one site. The loaded portal is copied once into
 * `start`, which gives the designer its first design and remembers the one last known to be saved.
 * From then on the designer holds the edits, and the page gets them back through `designer` when
 * saving. A save reads the portal again, compares its design with the remembered one, and only
 * then writes. Choosing a template puts a new `start` in place, whose new id mounts a fresh
 * designer.
 */
import { ArrowLeft, LayoutTemplate, Save } from "lucide-react";
import { useRef, useState } from "react";
import { useUnsavedWork } from "@/core/navigation/leaving/unsavedWork";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { isSameValue } from "@/core/values/isSameValue";
import { Button } from "@/ui/buttons/Button";
import { ShortLabel } from "@/ui/buttons/ShortLabel";
import { QueryView } from "@/ui/data/QueryView";
import { useAction } from "@/ui/data/useAction";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { Select } from "@/ui/inputs/Select";
import { PageHeader } from "@/ui/page/header/PageHeader";
import type { WifiPortal, WifiPortalTemplate } from "../records/portal";
import { readWifiPortalDesign, type WifiPortalDesign } from "../records/portalDesign";
import { useWifiResource } from "../useWifiResource";
import { useWifiRouteId } from "../useWifiRouteId";
import { FailureBanner } from "../widgets/FailureBanner";
import { wifiApi } from "../wifiApi";
import type { DesignerHandle } from "./WifiPortalDesigner";

const loading = "Chargement de l’éditeur du portail";

/** Imported lazily: the page builder is heavy. */
const WifiPortalDesigner = dynamic(() => import("./WifiPortalDesigner"), {
  loading: () => <LoadingBubble label={loading} />,
});

/** What the designer starts from, and the saved design that it replaces. */
type Start = {
  /** A new one starts the designer again. */
  id: string;
  /**
   * Sent along with the design on saving, so a chosen template takes effect only then.
   */
  templateKey: string;
  /**
   * Null when the metadata holds no readable design: the designer is then not shown and the save
   * button is disabled.
   */
  design: WifiPortalDesign | null;
  /**
   * Compared with the stored design before each save, to notice that someone else has saved
   * meanwhile.
   */
  saved: WifiPortalDesign | null;
};

const startFrom = ({ templateKey, metadata }: WifiPortal | WifiPortalTemplate): Start => {
  const design = readWifiPortalDesign(metadata);
  // `saved` fits a portal only. A template's design is not what the portal holds, so `restart`
  // puts the earlier value back.
  return { id: crypto.randomUUID(), templateKey, design, saved: design };
};

const WifiPortalEditorPage = () => {
  const siteId = useWifiRouteId("siteId");
  const siteHref = `/espace/wifi?siteId=${siteId}`;
  const router = useWorkspaceRouter();
  const portal = useWifiResource(["portal", siteId], () => wifiApi.portal(siteId), { noCache: true });
  const templates = useWifiResource(["portalTemplates"], wifiApi.portalTemplates);
  // A template without a readable design is left out, since choosing it would leave the designer
  // with nothing to open.
  const offered = templates.data?.filter(({ metadata }) => readWifiPortalDesign(metadata)) ?? [];

  // Copied once, like a form: a reload of the portal must not throw away what is being edited.
  const [start, setStart] = useState<Start | null>(null);
  // Sets state while rendering, which makes React render again at once; the test on `start` keeps
  // this from looping.
  if (!start && portal.data) setStart(startFrom(portal.data));
  const designer = useRef<DesignerHandle>(null);
  // Compares references: loading and saving put one object on both sides, while a template makes
  // them differ. Edits made inside the designer don't show here, and it reports them with its own
  // `useUnsavedWork`.
  useUnsavedWork(() => start?.design !== start?.saved);

  const save = useAction(
    async (edited: Start) => {
      const { templateKey, design, saved } = edited;
      // The ref is empty while the designer is still loading. Nothing can have been edited by
      // then, so the starting design stands.
      const portalDesign = (await designer.current?.exportDesign()) ?? design;
      // Read anew because the update sends all settings back: a copy from when the page opened
      // would undo changes made to the others since.
      const { portalId, ...settings } = await wifiApi.portal(siteId);
      const stored = readWifiPortalDesign(settings.metadata);
      // Suppose the page opened on design A and someone then saved B. The first press finds B
      // instead of A, remembers B as `saved` and stops; the second finds B twice and overwrites
      // it. The id stays the same, so the designer keeps its edits in between. Only `pages`
      // counts, not the rest of the design.
      if (!isSameValue(stored?.pages, saved?.pages)) {
        // Refused once: the next press stands for a decision.
        setStart({ ...edited, saved: stored });
        throw new Error(
          "Quelqu’un a enregistré un autre design entre-temps. Enregistrez de nouveau pour garder le vôtre.",
        );
      }
      // The spread keeps the other metadata; only `portalDesign` is replaced.
      const metadata = { ...settings.metadata, portalDesign };
      await wifiApi.updatePortal(siteId, { ...settings, templateKey, metadata });
      // The same object on both sides ends the unsaved state of this page. Keeping the id matters:
      // a new one would mount the designer again and lose its place.
      setStart({ ...edited, design: portalDesign, saved: portalDesign });
      // Comes after the update, so that a failed save throws first and the designer still counts
      // its edits as unsaved.
      designer.current?.markSaved();
    },
    { success: "Design du portail enregistré.", inlineError: true, invalidates: [["wifi", "portal", siteId]] },
  );
  const restart = useAction(
    async (template: WifiPortalTemplate) => {
      // A refusal shown for the previous design no longer concerns the new one.
      save.clearError();
      // Keeps the last known saved design, so the check for someone else's save still works after
      // a change of template.
      setStart({ ...startFrom(template), saved: start?.saved ?? null });
    },
    {
      // Null when no design is open, as there is then nothing to lose.
      confirm: ({ name }) =>
        start?.design
          ? {
              title: `Repartir du modèle « ${name} » ?`,
              text: "Il remplace le design en cours dans l’éditeur. Le portail de vos visiteurs ne change qu’à l’enregistrement.",
              confirmButtonText: "Repartir du modèle",
              danger: true,
            }
          : null,
    },
  );
  // Also called when the current template is chosen again, which starts it afresh. A key that is
  // not among the offered templates does nothing.
  const chooseTemplate = (key: string) => {
    const template = offered.find(({ templateKey }) => templateKey === key);
    if (template) void restart.run(template);
  };

  // One element shown in two places, the header and below the designer, so that both are busy or
  // disabled together.
  const saveButton = (
    <Button
      look="main"
      icon={Save}
      busy={save.isPending}
      disabled={!start?.design}
      onClick={() => start && save.run(start)}
    >
      <ShortLabel>Enregistrer le design</ShortLabel>
    </Button>
  );

  return (
    <PageHeader
      titre="Personnaliser le portail Wi‑Fi"
      infos="Préparez la page d’accueil de vos visiteurs et testez leur parcours avant de la publier."
      backHref={siteHref}
      action={
        <>
          <Button
            icon={ArrowLeft}
            className="max-sm:hidden"
            disabled={save.isPending}
            onClick={() => router.push(siteHref)}
          >
            Retour au site
          </Button>
          {saveButton}
        </>
      }
    >
      <div className="flex flex-col gap-4">
        <FailureBanner title="Enregistrement du design impossible" error={save.error} />
        <FailureBanner title="Chargement des modèles impossible" error={templates.error} onRetry={templates.refetch} />
        <QueryView query={portal} loading={loading} errorTitle="Chargement du portail impossible">
          {() => (
            <div className="max-w-sm">
              <Select
                mode="label"
                label="Modèle de départ"
                placeholder={start?.design ? undefined : "Choisir un modèle"}
                value={start?.design ? start.templateKey : null}
                options={offered.map(({ templateKey, name }) => ({ value: templateKey, label: name }))}
                disabled={save.isPending}
                onChange={chooseTemplate}
                onChooseAgain={chooseTemplate}
              />
            </div>
          )}
        </QueryView>
        {start?.design && (
          <>
            <WifiPortalDesigner key={start.id} ref={designer} design={start.design} disabled={save.isPending} />
            {/* Again where the work ends. */}
            <div className="self-end">{saveButton}</div>
          </>
        )}
        {start && !start.design && (
          <EmptyState
            icon={LayoutTemplate}
            titre="Aucun design"
            text={
              "Aucun design n’est associé à ce portail. Choisissez le modèle «\u00a0Portail Moderne\u00a0» pour commencer."
            }
          />
        )}
      </div>
    </PageHeader>
  );
};

export default WifiPortalEditorPage;
