import {
  BadgeCheck,
  Bell,
  CircleAlert,
  CircleX,
  Clock,
  FileText,
  Home,
  Menu,
  Pencil,
  Plus,
  Printer,
  Send,
  Trash2,
} from "lucide-react";
import { type ComponentProps, useState } from "react";
import { BoutonIcon } from "../buttons/BoutonIcon";
import { Button } from "../buttons/Button";
import { AppBootstrapLoader } from "../feedback/AppBootstrapLoader";
import { CountBadge } from "../feedback/CountBadge";
import { EmptyState } from "../feedback/EmptyState";
import { LoadingBubble } from "../feedback/LoadingBubble";
import { StatusBadge } from "../feedback/StatusBadge";
import { DockEntry } from "../menu/DockEntry";
import { Logo } from "../page/Logo";
import { KitGroup } from "./KitGroup";

const colors = [
  ["canvas", "bg-canvas"],
  ["surface", "bg-surface"],
  ["raised", "bg-raised"],
  ["line", "bg-line"],
  ["muted", "bg-muted"],
  ["ink", "bg-ink"],
  ["accent", "bg-accent"],
  ["accent-soft", "bg-accent-soft"],
  ["danger", "bg-danger"],
  ["danger-soft", "bg-danger-soft"],
  ["warning", "bg-warning"],
  ["warning-soft", "bg-warning-soft"],
  ["success", "bg-success"],
  ["success-soft", "bg-success-soft"],
  ["info", "bg-info"],
  ["info-soft", "bg-info-soft"],
];

const texts = [
  ["Le titre d’une page", "font-semibold text-2xl"],
  ["Le titre d’un bloc", "font-semibold text-lg"],
  ["Le texte courant, celui des champs et des tableaux", "text-base"],
  ["Un libellé, une aide, un détail", "text-muted text-sm"],
];

const buttons: [string, ComponentProps<typeof Button>][] = [
  ["Envoyer la facture", { look: "main", icon: Send }],
  ["Enregistrer le brouillon", { look: "plain" }],
  ["Voir le modèle", { look: "quiet" }],
  ["Supprimer la facture", { look: "danger" }],
];

const Buttons = () => (
  <KitGroup title="Boutons" names="Button, BoutonIcon">
    {[{}, { busy: true }, { disabled: true }].map((state) => (
      <div key={Object.keys(state).join()} className="flex flex-wrap gap-2">
        {buttons.map(([text, button]) => (
          <Button key={text} {...button} {...state}>
            {text}
          </Button>
        ))}
      </div>
    ))}
    <div className="flex flex-wrap gap-2">
      <BoutonIcon icon={Printer}>Imprimer</BoutonIcon>
      <BoutonIcon icon={Plus} className="btn-principal">
        Ajouter une ligne
      </BoutonIcon>
      <BoutonIcon icon={Pencil} aria-label="Modifier" />
      <BoutonIcon icon={Trash2} aria-label="Supprimer" danger />
    </div>
  </KitGroup>
);

const Loading = () => {
  const [shown, setShown] = useState<"bubble" | "bootstrap">();
  const show = (sign: typeof shown) => {
    setShown(sign);
    setTimeout(() => setShown(undefined), 2000);
  };
  return (
    <KitGroup title="Chargement" names="LoadingBubble, AppBootstrapLoader">
      <div className="flex flex-wrap gap-2">
        <Button onClick={() => show("bubble")}>D’une liste</Button>
        <Button onClick={() => show("bootstrap")}>De l’application</Button>
      </div>
      {shown === "bubble" && <LoadingBubble />}
      {shown === "bootstrap" && <AppBootstrapLoader label="Chargement de l’application" />}
    </KitGroup>
  );
};

/** The colours and texts of the theme, and the small parts that stand everywhere. */
export default function BaseKit() {
  return (
    <div className="grid gap-8">
      <KitGroup title="Couleurs" names="bg-…, text-…, border-…">
        <ul className="grid grid-cols-2 gap-3 sm:grid-cols-4 lg:grid-cols-8">
          {colors.map(([name, className]) => (
            <li key={name} className="text-sm">
              <span className={`mb-1 block h-12 rounded-control border border-line ${className}`} />
              {name}
            </li>
          ))}
        </ul>
      </KitGroup>
      <KitGroup title="Textes" names="text-2xl, text-lg, text-base, text-sm">
        <div className="grid gap-2">
          {texts.map(([text, className]) => (
            <p key={text} className={className}>
              {text}
            </p>
          ))}
        </div>
        <Logo className="w-45" />
      </KitGroup>
      <Buttons />
      <KitGroup title="États" names="StatusBadge, CountBadge, DockEntry">
        <div className="flex flex-wrap gap-2">
          <StatusBadge tone="good" icon={BadgeCheck}>
            Payée
          </StatusBadge>
          <StatusBadge tone="warning" icon={CircleAlert}>
            Bientôt due
          </StatusBadge>
          <StatusBadge tone="bad" icon={CircleX}>
            En retard
          </StatusBadge>
          <StatusBadge tone="info">Envoyée</StatusBadge>
          <StatusBadge tone="accent">Partenaire</StatusBadge>
          <StatusBadge icon={Clock}>Brouillon</StatusBadge>
        </div>
        <div className="grid max-w-90 grid-cols-3 rounded-card border border-line bg-surface">
          <DockEntry label="Accueil" icon={<Home size={20} strokeWidth={1.75} aria-hidden />} isActive />
          <DockEntry
            label="Notifications"
            icon={
              <CountBadge count={12}>
                <Bell size={20} strokeWidth={1.75} aria-hidden />
              </CountBadge>
            }
          />
          <DockEntry
            label="Menu"
            icon={
              <CountBadge count={0}>
                <Menu size={20} strokeWidth={1.75} aria-hidden />
              </CountBadge>
            }
          />
        </div>
      </KitGroup>
      <KitGroup title="Rien à montrer" names="EmptyState">
        <div className="grid gap-4 sm:grid-cols-2">
          <div className="card">
            <EmptyState />
          </div>
          <div className="card">
            <EmptyState
              icon={FileText}
              titre="Aucune facture"
              text="Les factures que vous envoyez à vos clients apparaîtront ici."
              action={
                <Button look="main" icon={Plus}>
                  Nouvelle facture
                </Button>
              }
            />
          </div>
        </div>
      </KitGroup>
      <Loading />
    </div>
  );
}
