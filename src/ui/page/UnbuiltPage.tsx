import { Hammer } from "lucide-react";

/** Shown at every address whose page is still to be written. */
const UnbuiltPage = () => (
  <section className="mx-auto flex max-w-md flex-col items-center gap-3 px-6 py-24 text-center">
    <Hammer size={32} strokeWidth={1.75} aria-hidden className="text-muted" />
    <h1 className="text-2xl font-semibold">Cette page arrive bientôt</h1>
    <p className="text-muted">Elle n’est pas encore disponible dans cette version de Brevantil.</p>
  </section>
);

export default UnbuiltPage;
