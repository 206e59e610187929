import { Wrench } from "lucide-react";

/** Stands in place of a module that the platform has closed for a while. */
export const ModuleMaintenance = ({ moduleName }: { moduleName: string }) => (
  <section className="flex justify-center px-4 py-16">
    <div role="status" className="flex max-w-md flex-col items-center gap-3 text-center">
      <Wrench size={28} strokeWidth={1.75} aria-hidden className="text-warning" />
      <strong className="text-lg font-semibold">{moduleName} est en maintenance</strong>
      <p className="text-balance text-muted">
        Cette application est temporairement indisponible. Vos données sont conservées et l’accès reviendra à la fin de
        la maintenance.
      </p>
    </div>
  </section>
);
