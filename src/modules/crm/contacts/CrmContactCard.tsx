import { BookUser, type LucideIcon, Pencil } from "lucide-react";
import { memo } from "react";
import { crmPartnerStatusWords, partnerTypeLabels } from "@/business/partenaires/records/partnerLabels";
import { dodiVozodaraURL } from "@/core/api/dodiVozodaraURL";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { formatAccountingAmount } from "@/core/values/accountingAmount";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { StatusBadge } from "@/ui/feedback/StatusBadge";
import { StatusWord } from "@/ui/feedback/StatusWord";
import { useAccountingCurrency } from "@/ui/money/AccountingCurrencyProvider";
import type { CrmPartner } from "../records/contact";
import { CallLink, MailLink } from "./contactLinks";

/** Memoized, so that typing a search doesn’t render the cards. */
export const CrmContactCard = memo(({ contact, mayEdit }: { contact: CrmPartner; mayEdit: boolean }) => {
  const currency = useAccountingCurrency();
  const { id, name, type, email, telephone, opportunityAmount, assigneeName, leadSource, tags } = contact;
  const href = `/espace/crm/${id}`;
  const photo = dodiVozodaraURL("partenaires", contact.photoProfil);

  return (
    <CardAccueil
      variant="contact"
      avatar={
        photo ? (
          <img src={photo} alt="" width={52} height={52} className="size-full object-cover" />
        ) : (
          [...name][0]?.toUpperCase()
        )
      }
      title={
        <WorkspaceLink href={href} className="hover:underline">
          {name}
        </WorkspaceLink>
      }
      subtitle={contact.societe}
      badges={
        <>
          <StatusBadge>{partnerTypeLabels[type]}</StatusBadge>
          <StatusWord words={crmPartnerStatusWords} value={contact.status} />
        </>
      }
      details={[
        email ? <MailLink key="email" email={email} /> : "Email non renseigné",
        telephone ? <CallLink key="telephone" telephone={telephone} /> : "Téléphone non renseigné",
      ]}
      fields={[
        {
          label: "Affaires ouvertes",
          value: formatAccountingAmount(opportunityAmount, currency),
          isBlank: opportunityAmount === 0,
        },
        { label: "Responsable", value: assigneeName ?? "Non affecté", isBlank: !assigneeName },
        { label: "Origine", value: leadSource ?? "Non renseignée", isBlank: !leadSource },
        { label: "Tags", value: tags.join(", ") || "Aucun", isBlank: tags.length === 0 },
      ]}
      actions={
        <>
          <CardLink href={href} icon={BookUser} label="Ouvrir la fiche" className="btn-blanc" />
          {mayEdit && <CardLink href={`${href}/modifier`} icon={Pencil} label="Modifier" className="btn-discret" />}
        </>
      }
    />
  );
});

type CardLinkProps = { href: string; icon: LucideIcon; label: string; className: string };

/** Its words in a large card, its icon in a compact one. */
const CardLink = ({ icon: Icon, label, ...link }: CardLinkProps) => (
  <WorkspaceLink {...link} title={label}>
    <Icon size={20} strokeWidth={1.75} className="compact:block hidden text-muted" aria-hidden />
    <span className="compact:sr-only">{label}</span>
  </WorkspaceLink>
);
