import type { PropsWithChildren } from "react";

type SurveyCardProps = PropsWithChildren<{ brand: string; title: string; text: string }>;

/** The survey's whole page: it has none of the application's frame. */
export const SurveyCard = ({ brand, title, text, children }: SurveyCardProps) => (
  <div className="mx-auto max-w-128 px-4 pt-[max(2rem,env(safe-area-inset-top))] pb-8 sm:py-16">
    <title>{`${title} · Brevantil`}</title>
    <div className="card flex flex-col gap-6 sm:p-8">
      {/* Announces the thanks, which replace the question. */}
      <header aria-live="polite" className="flex flex-col gap-2">
        <p className="font-semibold text-accent text-sm">{brand}</p>
        <h1 className="text-balance font-semibold text-xl sm:text-2xl">{title}</h1>
        <p className="text-muted">{text}</p>
      </header>
      {children}
    </div>
  </div>
);
