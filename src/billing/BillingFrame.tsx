import type { PropsWithChildren } from "react";
import { Footer } from "@/ui/page/footer/Footer";
import { useDocumentTitle } from "@/ui/page/header/useDocumentTitle";

/** The column in which the pricing and payment pages stand, above the site's footer. */
export const BillingFrame = ({ title, children }: PropsWithChildren<{ title: string }>) => {
  useDocumentTitle(title, true);
  return (
    <>
      <div className="mx-auto flex min-h-[70dvh] w-full max-w-240 flex-col gap-4 px-4 py-4 sm:px-6 sm:py-8">
        {children}
      </div>
      <Footer />
    </>
  );
};
