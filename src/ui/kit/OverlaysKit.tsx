/*
 * Gathers what opens above a page (dialogs, menus, toasts, tooltips) together with the tabs of a
 * module, with sample data and actions that change no real record. Dialogs and toasts keep their
 * state in small example components, so opening one does not re-render the whole page. The invoice
 * actions and the deletion dialog are shared between several examples. The tabs run inside
 * ModuleWindow, which replaces routing and access rights for its children so that they can be
 * clicked without leaving the page.
 */
import { Archive, Copy, Info, Pencil, Printer, Trash2 } from "lucide-react";
import { type ReactNode, useState } from "react";
import { WorkspaceRouteProvider } from "@/core/navigation/workspaceNavigation";
import { AccessControlContext, useAccessControl } from "@/core/workspace/contextAccessControl";
import { Input } from "@/ui/inputs/Input";
import { Select } from "@/ui/inputs/Select";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { Button } from "../buttons/Button";
import { InfosIcon } from "../buttons/InfosIcon";
import { Menu } from "../menu/Menu";
import { MenuModal, type MenuModalItem } from "../menu/MenuModal";
import type { MenuTab } from "../menu/menuTabs";
import { confirmWithDialog } from "../modal/confirmWithDialog";
import { Modal } from "../modal/Modal";
import { KitGroup } from "./KitGroup";

/**
 * Opens the dialog and returns what confirmWithDialog returns, leaving the answer unused: nothing
 * is deleted either way. Both the red button of the page and the "Supprimer" entry of the menus
 * call it, the latter also from within an open Modal, which shows a dialog above a dialog.
 */
const confirmDeletion = () =>
  confirmWithDialog({
    title: "Supprimer la facture F-2025-0014 ?",
    text: "Ses lignes et ses paiements seront effacés. Cette action est définitive.",
    confirmButtonText: "Supprimer la facture",
    danger: true,
  });

/**
 * Shared by the menu in the dialog header and by the three menus of the page. It covers an entry
 * without a handler, one that takes time, a disabled one and a dangerous one.
 */
const factureActions: MenuModalItem[] = [
  { label: "Modifier", icon: <Pencil size={18} strokeWidth={1.75} aria-hidden /> },
  {
    label: "Dupliquer (deux secondes)",
    icon: <Copy size={18} strokeWidth={1.75} aria-hidden />,
    // Returns a promise that settles after 2000 ms, so that a menu which waits for its actions has
    // two seconds of waiting to show.
    onClick: () => new Promise((resolve) => setTimeout(resolve, 2000)),
  },
  { label: "Archiver", icon: <Archive size={18} strokeWidth={1.75} aria-hidden />, disabled: true },
  {
    label: "Supprimer",
    icon: <Trash2 size={18} strokeWidth={1.75} aria-hidden />,
    danger: true,
    onClick: confirmDeletion,
  },
];

const gravites = [
  { value: "low", label: "Gênant" },
  { value: "high", label: "Bloquant pour la caisse" },
];

/**
 * Both the close handler and the "Envoyer" button simply lower the flag; nothing is submitted. The
 * long paragraphs give the dialog enough text to show how it handles tall content.
 */
const DialogExample = () => {
  const [isOpen, setIsOpen] = useState(false);
  // Separate from isOpen, so the inner dialog can close while the outer one stays. The inner Modal
  // is written as a child of the outer, which makes this the example of stacked dialogs.
  const [isInnerOpen, setIsInnerOpen] = useState(false);
  // Lives outside the Modal, so the chosen severity is still there when the dialog is closed and
  // opened again.
  const [gravite, setGravite] = useState("");
  return (
    <>
      <Button look="main" onClick={() => setIsOpen(true)}>
        Signaler un problème
      </Button>
      <Modal
        open={isOpen}
        titre="Signaler un problème sur une facture"
        onClose={() => setIsOpen(false)}
        headerAction={<MenuModal items={factureActions} placement="bottom-right" />}
        actions={
          <>
            <Button onClick={() => setIsInnerOpen(true)}>Voir les conditions</Button>
            <Button look="main" onClick={() => setIsOpen(false)}>
              Envoyer
            </Button>
          </>
        }
      >
        <div className="grid gap-3">
          <Input mode="label" label="Titre du problème" defaultValue="Le total ne tient pas compte de la remise" />
          <Select
            mode="label"
            label="Gravité"
            placeholder="Sélectionner une gravité"
            value={gravite}
            options={gravites}
            onChange={setGravite}
          />
          {["La facture", "Les lignes", "La remise", "Les taxes", "Le paiement"].map((topic) => (
            <p key={topic} className="text-muted">
              {topic} : décrivez ce que vous avez fait, ce que vous attendiez et ce que vous avez vu. Une personne de
              l’équipe lit chaque signalement et vous répond dans la journée.
            </p>
          ))}
        </div>
        <Modal
          open={isInnerOpen}
          titre="Conditions de réponse"
          onClose={() => setIsInnerOpen(false)}
          actions={<Button onClick={() => setIsInnerOpen(false)}>Compris</Button>}
        >
          Une réponse arrive sous 24 heures, du lundi au samedi.
        </Modal>
      </Modal>
    </>
  );
};

/**
 * The buttons never show a toast themselves. They store a feedback object, and the hook, called on
 * each render, turns it into a message.
 */
const ToastExample = () => {
  // Takes its type from the first parameter of the hook, so the two cannot drift apart. Each click
  // builds a new object, so pressing the same button twice is still a state change and reaches the
  // hook again. The "Annuler" action of the information toast works the same way: it stores a
  // success message in place of the current one.
  const [feedback, setFeedback] = useState<Parameters<typeof useToastFeedback>[0]>({});
  useToastFeedback(feedback);
  return (
    <>
      <Button onClick={() => setFeedback({ success: "Le contact est enregistré." })}>Réussite</Button>
      <Button
        onClick={() =>
          setFeedback({
            error: "La facture n’a pas pu être envoyée : l’adresse e-mail du client manque dans sa fiche.",
          })
        }
      >
        Échec
      </Button>
      <Button
        onClick={() =>
          setFeedback({
            info: "Le brouillon est archivé.",
            infoAction: { label: "Annuler", onClick: () => setFeedback({ success: "Le brouillon est revenu." }) },
          })
        }
      >
        Information
      </Button>
    </>
  );
};

/**
 * Covers the kinds of tab: a plain link, a group that has extras and no href of its own, and a
 * disabled tab. The address of "accueil" is also the beginning of the other tabs' addresses, so a
 * matching prefix alone does not tell which tab is current. The key "depots" is what ties the
 * count of 3, passed to the first Menu as extras, to its tab.
 */
const tabs: MenuTab[] = [
  { key: "accueil", label: "Accueil", href: "/espace/inventaire", alwaysVisible: true },
  { key: "mouvements", label: "Mouvements", href: "/espace/inventaire/mouvements", alwaysVisible: true },
  {
    key: "operations",
    label: "Opérations",
    extras: [
      { label: "Réceptions", href: "/espace/inventaire/receptions" },
      { label: "Transferts entre dépôts", href: "/espace/inventaire/transferts" },
      { label: "Ajustements", onClick: () => new Promise((resolve) => setTimeout(resolve, 2000)) },
    ],
  },
  { key: "depots", label: "Dépôts", href: "/espace/inventaire/depots" },
  { key: "fermee", label: "Clôture", disabled: true },
];

/**
 * Given to the first Menu alone; the two embedded ones do without it. These entries have no key,
 * unlike the tabs above.
 */
const configuration: MenuTab[] = [
  { label: "Catégories", href: "/espace/inventaire/categories" },
  { label: "Importer des produits", href: "/espace/inventaire/import" },
];

/** The tabs of a module as its owner sees them, in a window of their own: they lead nowhere but to their own mark. */
const ModuleWindow = ({ children }: { children: ReactNode }) => {
  // The real access rights are spread first and canAccessHref is then replaced by a function that
  // accepts any address. The order matters: spread last, the real rule would win and tabs could
  // disappear according to who is looking.
  const access = useAccessControl();
  // Starts one level below the "Mouvements" tab, as on the page of a single movement, so the
  // example shows which tab is marked when the path equals none of the addresses.
  const [pathname, setPathname] = useState("/espace/inventaire/mouvements/12");
  const stay = () => {};
  // push and replace both write the local path, so a tab followed through this router moves the
  // mark and leaves the browser's address alone. The remaining methods do nothing, since no
  // history is kept here.
  const router = { push: setPathname, replace: setPathname, back: stay, forward: stay, refresh: stay };
  return (
    <AccessControlContext value={{ ...access, canAccessHref: () => true }}>
      <WorkspaceRouteProvider value={{ router, pathname, search: "", params: {} }}>{children}</WorkspaceRouteProvider>
    </AccessControlContext>
  );
};

/**
 * With "as const" each entry keeps its literal type instead of widening to string, which a
 * placement prop limited to certain words would refuse.
 */
const placements = ["top", "right", "bottom", "left"] as const;

/** What opens over a page, and the tabs of a module. */
export default function OverlaysKit() {
  // The three menus sit in one ModuleWindow and so share one path: following a tab in one moves
  // the mark in all of them. The boxes around the embedded menus are narrow, 360 and 240 pixels at
  // most on Tailwind's default scale, to show the same tabs with less and less room.
  return (
    <div className="grid gap-8">
      <KitGroup title="Dialogues" names="Modal, confirmWithDialog">
        <div className="flex flex-wrap gap-2">
          <DialogExample />
          <Button
            onClick={() =>
              confirmWithDialog({ title: "Clôturer la période ?", text: "Les écritures de mars ne changeront plus." })
            }
          >
            Clôturer
          </Button>
          <Button look="danger" onClick={confirmDeletion}>
            Supprimer
          </Button>
        </div>
      </KitGroup>
      <KitGroup title="Menus" names="MenuModal">
        <div className="flex flex-wrap items-center gap-2">
          <MenuModal items={factureActions} />
          <MenuModal items={factureActions} trigger={<Button>Actions groupées</Button>} />
          <MenuModal items={factureActions} placement="top-right" trigger={<Button>Vers le haut</Button>} />
        </div>
      </KitGroup>
      <KitGroup title="Messages" names="useToastFeedback, showToast">
        <div className="flex flex-wrap gap-2">
          <ToastExample />
        </div>
      </KitGroup>
      <KitGroup title="Infobulles" names="InfosIcon">
        <div className="flex flex-wrap items-center gap-4">
          {placements.map((placement) => (
            <InfosIcon key={placement} placement={placement} labelIcon="Imprimer la facture">
              <Button icon={Printer} aria-label="Imprimer la facture" />
            </InfosIcon>
          ))}
          <InfosIcon labelIcon="Score global pondéré avec analyse structurelle et sémantique du CV." tooltipMultiLine>
            <Info size={18} strokeWidth={1.75} aria-hidden />
          </InfosIcon>
        </div>
      </KitGroup>
      <KitGroup title="Onglets d’un module" names="Menu">
        <ModuleWindow>
          <Menu tabs={tabs} configuration={configuration} extras={{ depots: 3 }} titre="Inventaire" position="gauche" />
          <div className="w-90 max-w-full">
            <Menu tabs={tabs} position="droite" embedded />
          </div>
          <div className="w-60">
            <Menu tabs={tabs} position="gauche" embedded />
          </div>
        </ModuleWindow>
      </KitGroup>
    </div>
  );
}
