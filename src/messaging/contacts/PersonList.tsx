/*
 * Gives the lists of people a common look: PersonList is the card, and PersonRow is one list item
 * that belongs inside it.
 */
import type { PropsWithChildren, ReactNode } from "react";
import { VerifiedIdentityName } from "@/ui/presence/VerifiedIdentityName";

export const PersonList = ({ children }: PropsWithChildren) => (
  <ul className="card divide-y divide-line py-0">{children}</ul>
);

type PersonRowProps = PropsWithChildren<{ avatar: ReactNode; name: string; verified: boolean; actions: ReactNode }>;

/**
 * The middle column may shrink below its content's width, which lets long text be cut; the actions
 * wrap when space runs out.
 */
export const PersonRow = ({ avatar, name, verified, actions, children }: PersonRowProps) => (
  <li className="flex flex-wrap items-center gap-x-4 gap-y-3 py-3">
    {avatar}
    <div className="flex min-w-0 flex-1 flex-col">
      <VerifiedIdentityName name={name} verified={verified} identityType="utilisateur" nameClassName="font-semibold" />
      {children}
    </div>
    {actions}
  </li>
);
