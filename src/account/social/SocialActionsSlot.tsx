/** Where the providers' buttons stand. Without any it takes no room. */
export const SocialActionsSlot = ({ id }: { id: string }) => (
  <div className="flex flex-col gap-3 has-[[role=group]:empty]:hidden">
    <p
      aria-hidden
      className="flex items-center gap-3 text-sm text-muted before:h-px before:flex-1 before:bg-line after:h-px after:flex-1 after:bg-line"
    >
      ou
    </p>
    {/* biome-ignore lint/a11y/useSemanticElements: a fieldset would stand inside the form whose fields it does not hold. */}
    <div id={id} role="group" aria-label="Autres méthodes de connexion" className="flex flex-col gap-2" />
  </div>
);
