import type { PropsWithChildren } from "react";

type SurveyCardProps = PropsWithChildren<{ brand: string; title: string; text: string }>;

/** A page of its own, for somebody who may never have seen the application. */
export const SurveyCard = ({ brand, title, text, children }: SurveyCardProps) => (
  <main className="grid min-h-dvh place-items-center p-4">
    <title>{`${title} · Brevantil`}</title>
    <div className="card flex w-full max-w-120 flex-col gap-6 sm:p-8">
      <header className="flex flex-col gap-2">
        <p className="font-semibold text-accent text-sm">{brand}</p>
        <h1 className="text-balance font-semibold text-xl sm:text-2xl">{title}</h1>
        <p className="text-pretty text-muted">{text}</p>
      </header>
      {children}
    </div>
  </main>
);
