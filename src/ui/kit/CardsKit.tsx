import { Archive, BookUser, Gauge, HeartPulse, Pencil, Wallet } from "lucide-react";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { showToast } from "@/ui/toasts/showToast";
import { Button } from "../buttons/Button";
import { CardsSkeleton } from "../feedback/CardsSkeleton";
import { StatusBadge } from "../feedback/StatusBadge";
import { MenuModal } from "../menu/MenuModal";
import { KitGroup } from "./KitGroup";

const tell = (text: string) => () => showToast("info", text);

const menu = (
  <MenuModal
    placement="bottom-right"
    items={[
      { label: "Modifier", icon: <Pencil size={18} strokeWidth={1.75} aria-hidden /> },
      { label: "Archiver", icon: <Archive size={18} strokeWidth={1.75} aria-hidden /> },
    ]}
  />
);

/** The large cards of the lists whose records have more to say than a table row can. */
export default function CardsKit() {
  return (
    <div className="grid gap-8">
      <KitGroup title="Cartes générales" names="CardAccueilGrid, CardAccueil">
        <CardAccueilGrid>
          <CardAccueil
            image="/icons/icon.svg"
            eyebrow="Dépôt"
            title="Entrepôt d’Ankorondrano"
            statusLabel="Actif"
            statusTone="good"
            fields={[
              { label: "Code", value: "ANK-01" },
              { label: "Adresse", value: "Lot II M 45, Antananarivo" },
            ]}
            metric={{
              value: 128,
              label: "produits",
              chart: { values: [80, 96, 91, 128] },
            }}
            primaryAction={{ label: "Modifier", onClick: tell("Modifier l’entrepôt") }}
            menu={menu}
            onOpen={tell("Entrepôt d’Ankorondrano")}
          />
          <CardAccueil
            eyebrow="Espace Brevantil"
            title="Café Réseau"
            statusLabel="Suspendu"
            muted
            fields={[
              { label: "Domaine", value: "cafe-reseau.brevantil.test" },
              { label: "Rôle", value: "Caissier" },
            ]}
            menu={menu}
          />
          <CardAccueil
            eyebrow="Journal"
            title="Ventes au comptant et règlements par Mobile Money"
            statusNode={<StatusBadge tone="warning">À contrôler</StatusBadge>}
            fields={[{ label: "Écritures", value: 1284 }]}
          />
        </CardAccueilGrid>
      </KitGroup>
      <KitGroup title="Pendant le chargement" names="CardsSkeleton">
        <CardsSkeleton cards={2} />
      </KitGroup>
      <KitGroup title="Avec une couverture ou un document" names="CardAccueil mediaVariant">
        <CardAccueilGrid>
          <CardAccueil
            mediaVariant="cover"
            image="/icons/icon.svg"
            eyebrow="Épicerie Hanta"
            title="Responsable de la boutique"
            href="/emplois/12"
            statusLabel="Publiée"
            statusTone="good"
            fields={[{ label: "Lieu", value: "Antsirabe" }]}
            primaryAction={{ label: "Postuler", onClick: tell("Postuler") }}
            secondaryAction={{ label: "Partager", onClick: tell("Partager") }}
          />
          <CardAccueil
            mediaVariant="document"
            media={<p className="p-6 text-muted">Hanta Rakoto, gérante d’épicerie à Antananarivo</p>}
            eyebrow="CV"
            title="Gérante d’épicerie"
            statusLabel="Brouillon"
            fields={[{ label: "Modifié", value: "il y a 2 jours" }]}
            primaryAction={{ label: "Continuer", onClick: tell("Continuer le CV") }}
            menu={menu}
            onOpen={tell("Gérante d’épicerie")}
          />
        </CardAccueilGrid>
      </KitGroup>
      <KitGroup title="Équipements" names="CardAccueil variant=asset">
        <CardAccueilGrid variant="asset">
          <CardAccueil
            variant="asset"
            eyebrow="Véhicule · VH-0042"
            title="Camionnette de livraison"
            subtitle="Utilitaire diesel · Transport"
            status={<StatusBadge tone="good">En service</StatusBadge>}
            metrics={[
              { icon: <Gauge size={16} strokeWidth={1.75} aria-hidden />, label: "État", value: "Bon" },
              {
                icon: <Wallet size={16} strokeWidth={1.75} aria-hidden />,
                label: "Valeur",
                value: "32\u202f000\u202f000\u00a0Ar",
              },
              { icon: <HeartPulse size={16} strokeWidth={1.75} aria-hidden />, label: "Santé", value: "84/100" },
            ]}
            fields={[
              { label: "Emplacement", value: "Antananarivo" },
              { label: "Propriétaire", value: "Hanta Rakoto" },
            ]}
            footerNote="Mise à jour : 12 mars 2025"
            onOpen={tell("Camionnette de livraison")}
            primaryAction={{ label: "Voir le détail", onClick: tell("Camionnette de livraison") }}
            secondaryAction={{ label: "Réparer", onClick: tell("Réparer la camionnette") }}
            menu={menu}
          />
        </CardAccueilGrid>
      </KitGroup>
      <KitGroup title="Contacts" names="CardAccueil variant=contact">
        <CardAccueilGrid variant="contact">
          <CardAccueil
            variant="contact"
            avatar={<AvatarWithStatus name="Tiana Rabe" size={52} shape="square" />}
            title="Tiana Rabe"
            subtitle="Coopérative agricole d’Ambatondrazaka"
            badges={
              <>
                <StatusBadge>Client</StatusBadge>
                <StatusBadge tone="good">Actif</StatusBadge>
              </>
            }
            details={["tiana@brevantil.test", "+261 34 00 000 00"]}
            fields={[
              { label: "Affaires ouvertes", value: "1 250 000 Ar" },
              { label: "Responsable", value: "Non affecté" },
            ]}
            actions={<Button icon={BookUser} aria-label="Ouvrir la fiche" />}
          />
        </CardAccueilGrid>
      </KitGroup>
    </div>
  );
}
