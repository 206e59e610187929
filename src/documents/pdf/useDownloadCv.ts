import { cvCreditsPath, pathOf } from "@/core/navigation/appPaths";
import { useRouter } from "@/core/navigation/routerHooks";
import { tasmioSignInPath, tasmioWorkspaceChoicePath } from "@/core/navigation/tasmioPublicAccess";
import { useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { isOutOfCredit } from "@/core/records/apiErrors";
import { isPositiveInteger } from "@/core/records/parseId";
import { useAuth } from "@/core/session/contextAuthentification";
import { currentLocationUrl } from "@/core/shell/nativeBridge";
import { describeError, useAction } from "@/ui/data/useAction";
import { showToast } from "@/ui/toasts/showToast";
import type { StoredCv } from "../records/cv";
import { buildPayloadFromCv } from "../records/normalizeCv";
import { downloadCvPdf } from "./downloadCvPdf";

type CvToDownload = {
  dataCv: StoredCv;
  /** The element that holds the CV's preview; a page without one mounts it first. */
  resolveCvRootElement: () => Element | Promise<Element>;
};

/** The download of a CV, with its error toast. A local draft must first move into a workspace: it leads there instead. */
export const useDownloadCv = () => {
  const { utilisateur } = useAuth();
  const router = useRouter();
  const workspaceRouter = useWorkspaceRouter();
  const download = useAction(
    async ({ dataCv, resolveCvRootElement }: CvToDownload) => {
      const { id } = dataCv;
      if (typeof id === "string" && id.startsWith("local-")) {
        const returnPath = pathOf(currentLocationUrl());
        return router.push(utilisateur ? tasmioWorkspaceChoicePath(returnPath) : tasmioSignInPath(returnPath));
      }
      if (!isPositiveInteger(id)) throw new Error("Le CV doit être enregistré avant son export PDF.");
      const payload = buildPayloadFromCv(dataCv);
      const cvRootEl = await resolveCvRootElement();
      // A phone's keyboard leaves a space after the word that it completes.
      await downloadCvPdf({ dataCv: payload, cvRootEl, cvId: id, nom: payload.cv.content.nom?.trim() });
    },
    {
      inlineError: true,
      onError: (error) =>
        showToast(
          "error",
          describeError(error, "Le navigateur a produit une erreur d’export CV invalide."),
          isOutOfCredit(error)
            ? { label: "Voir les crédits", onClick: () => workspaceRouter.push(cvCreditsPath) }
            : undefined,
        ),
    },
  );
  return { downloadCv: download.run, isDownloading: download.isPending };
};
