import { ProviderButton } from "./ProviderButton";

type FacebookButtonProps = { busy: boolean; disabled?: boolean; isLinking: boolean; onClick: () => void };

export const FacebookButton = ({ isLinking, ...button }: FacebookButtonProps) => (
  <ProviderButton provider="Facebook" {...button}>
    {isLinking ? "Lier mon compte Facebook" : "Continuer avec Facebook"}
  </ProviderButton>
);
