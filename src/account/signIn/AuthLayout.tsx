import type { PropsWithChildren } from "react";
import { Footer } from "@/ui/page/footer/Footer";

/** The frame of every page that leads into an account. */
const AuthLayout = ({ children }: PropsWithChildren) => (
  <>
    <div className="mx-auto min-h-dvh w-full max-w-104 px-4 pt-[max(2rem,env(safe-area-inset-top))] pb-8 sm:py-10">
      {children}
    </div>
    <Footer />
  </>
);

export default AuthLayout;
