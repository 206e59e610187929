import type { PropsWithChildren } from "react";
import { AccountSessionGuard } from "@/ui/page/guards/AccountSessionGuard";
import { PageTitleScope } from "@/ui/page/header/PageTitleScope";
import { useUI } from "@/ui/theme/UIProvider";
import { AccountNav } from "./AccountNav";
import { IdentityCard } from "./IdentityCard";

/** The frame of the account's own pages, for those who are signed in. On a phone the dock has the menu. */
const AccountLayout = ({ children }: PropsWithChildren) => {
  const { isMobile } = useUI();
  return (
    <AccountSessionGuard>
      <PageTitleScope title="Comptes">
        <div className="mx-auto flex max-w-300 items-start gap-6 p-4 sm:p-6">
          {!isMobile && (
            <aside aria-label="Compte" className="flex w-60 shrink-0 flex-col gap-4 lg:w-68">
              <IdentityCard />
              <AccountNav />
            </aside>
          )}
          <main className="min-w-0 flex-1">{children}</main>
        </div>
      </PageTitleScope>
    </AccountSessionGuard>
  );
};

export default AccountLayout;
