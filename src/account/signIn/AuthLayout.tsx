import type { PropsWithChildren } from "react";
import { Footer } from "@/routing/Footer";
import { Logo } from "@/ui/Logo";

/** The frame of every page that leads into an account. */
const AuthLayout = ({ children }: PropsWithChildren) => (
  <>
    <div className="flex min-h-dvh flex-col items-center px-4 pt-[max(2rem,env(safe-area-inset-top))] pb-8 sm:justify-center">
      <Logo className="mb-6 w-40" />
      <div className="w-full max-w-sm">{children}</div>
    </div>
    <Footer />
  </>
);

export default AuthLayout;
