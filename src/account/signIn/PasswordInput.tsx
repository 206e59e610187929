import { Eye, EyeOff } from "lucide-react";
import { type ComponentProps, useState } from "react";
import { Input } from "@/ui/inputs/Input";

/** A password field that can show what is typed. */
export const PasswordInput = (props: Omit<ComponentProps<typeof Input>, "type" | "inputAction">) => {
  const [isVisible, setVisible] = useState(false);
  const action = isVisible ? "Masquer le mot de passe" : "Afficher le mot de passe";
  const Icon = isVisible ? EyeOff : Eye;
  return (
    <Input
      {...props}
      type={isVisible ? "text" : "password"}
      autoCapitalize="none"
      autoCorrect="off"
      spellCheck={false}
      inputAction={
        <button
          type="button"
          aria-label={action}
          title={action}
          onClick={() => setVisible(!isVisible)}
          className="grid size-9 place-items-center rounded-control text-muted hover:text-ink"
        >
          <Icon size={17} strokeWidth={1.75} aria-hidden />
        </button>
      }
    />
  );
};
