import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";

export const linkLook = "text-accent hover:underline";

/** Encoded, since an address may come from a public form: a "?" in it would add recipients or a text. */
export const mailHref = (email: string) => `mailto:${encodeURIComponent(email).replace("%40", "@")}`;

export const MailLink = ({ email }: { email: string }) => (
  <WorkspaceLink href={mailHref(email)} className={`wrap-anywhere ${linkLook}`}>
    {email}
  </WorkspaceLink>
);

export const CallLink = ({ telephone }: { telephone: string }) => (
  <WorkspaceLink href={`tel:${telephone.replace(/[^\d+]/g, "")}`} className={linkLook}>
    {telephone}
  </WorkspaceLink>
);
