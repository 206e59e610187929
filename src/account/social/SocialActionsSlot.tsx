import { useMayHaveButton } from "./useMayHaveButton";

const roomFor = ["", "min-h-10 pointer-coarse:min-h-11", "min-h-22 pointer-coarse:min-h-24"];

/** Where the providers' buttons stand. Their room is kept from the start, or what is below would move under a finger. */
export const SocialActionsSlot = ({ id }: { id: string }) => {
  const count = [useMayHaveButton("Google"), useMayHaveButton("Facebook")].filter(Boolean).length;
  return (
    <div className={count === 0 ? "hidden" : "flex flex-col gap-3"}>
      <p
        aria-hidden
        className="flex items-center gap-3 text-sm text-muted before:h-px before:flex-1 before:bg-line after:h-px after:flex-1 after:bg-line"
      >
        ou
      </p>
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset would stand inside the form whose fields it does not hold. */}
      <div
        id={id}
        role="group"
        aria-label="Autres méthodes de connexion"
        className={`flex flex-col gap-2 ${roomFor[count]}`}
      />
    </div>
  );
};
