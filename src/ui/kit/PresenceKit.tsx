/*
 * Shows portraits and names with their presence and verification marks, from constants alone:
 * there is no state and no request for anybody's real presence. The first group varies size,
 * shape, photo and status; the second sets names beside portraits. One portrait is given a data
 * address that holds no readable image, which shows what is drawn when a photo fails to load.
 */
import { AvatarWithStatus } from "@/ui/presence/AvatarWithStatus";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";
import { KitGroup } from "./KitGroup";

/**
 * "as const" keeps each status as a literal, as a prop with a fixed set of words requires; null
 * means no known status. The list also decides who is verified: just the "online" entry passes
 * that test, so Hanta Rakoto is and the other three are not.
 */
const people = [
  { name: "Hanta Rakoto", status: "online" },
  { name: "Tiana Rabe", status: "idle" },
  { name: "Mamy Andria", status: "lastSeen" },
  { name: "Noro Razafy", status: null },
] as const;

/**
 * Each size doubles as the React key of its portrait, so the numbers must stay distinct.
 */
const sizes = [24, 40, 56, 88, 120];

/** A drawn portrait in place of somebody's photo. */
const portrait = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"><path fill="teal" d="M0 0h8v8H0z"/><circle cx="4" cy="3" r="1.5" fill="wheat"/><path fill="wheat" d="M1 8a3 3 0 0 1 6 0z"/></svg>',
)}`;

/** Who somebody is, and whether they are there. */
const PresenceKit = () => (
  <div className="grid gap-8">
    <KitGroup title="Portraits" names="AvatarWithStatus">
      <div className="flex flex-wrap items-end gap-4">
        {sizes.map((size) => (
          <AvatarWithStatus key={size} name="Épicerie Hanta" size={size} status="online" showStatus />
        ))}
      </div>
      <div className="flex flex-wrap items-end gap-4">
        <AvatarWithStatus name="Solo Ravelo" photoProfil={portrait} size={56} status="online" showStatus />
        <AvatarWithStatus name="Café Réseau" photoProfil={portrait} size={56} shape="square" status="idle" showStatus />
        <AvatarWithStatus name="Café Réseau" size={56} shape="rounded" status="lastSeen" showStatus />
        <AvatarWithStatus name="Photo introuvable" photoProfil="data:image/png,absente" size={56} />
      </div>
    </KitGroup>
    <KitGroup title="Noms" names="VerifiedIdentityName">
      <ul className="flex flex-wrap gap-x-8 gap-y-4">
        {people.map(({ name, status }) => (
          <li key={name} className="flex items-center gap-3">
            <AvatarWithStatus name={name} status={status} showStatus />
            <VerifiedIdentityName name={name} verified={status === "online"} identityType="utilisateur" />
          </li>
        ))}
      </ul>
      <VerifiedIdentityName name="Épicerie Hanta" verified identityType="espace" showStatusText />
      <VerifiedIdentityName name="Café Réseau" verified={false} identityType="espace" showStatusText />
      <VerifiedIdentityName
        name="Coopérative des producteurs de vanille de la région Sava"
        verified
        identityType="espace"
        isCut
      />
    </KitGroup>
  </div>
);
export default PresenceKit;
