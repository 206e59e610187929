/*
 * Shows a router command under a title with a button that copies it; when it is concealed, a
 * notice takes the place of the text but the button still copies the full command.
 */
import { Copy } from "lucide-react";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { showToast } from "@/ui/toasts/showToast";
import { wifiErrorMessage } from "../../wifiErrorMessage";

type WifiOnboardingCommandProps = {
  title: string;
  command: string;
  /** The command holds credentials: it is copied, and never enters the page. */
  concealed?: boolean;
};

/**
 * Hiding is opt-in: a caller that passes a command with credentials has to set `concealed`, or the
 * text is rendered in the page.
 */
export const WifiOnboardingCommand = ({ title, command, concealed = false }: WifiOnboardingCommandProps) => {
  // `writeText` returns a promise that rejects when the browser denies access to the clipboard, so
  // the success toast hangs on its outcome and not on the click.
  const copy = useAction(() => navigator.clipboard.writeText(command), {
    failure: (error) => wifiErrorMessage(error, "Copie de la commande impossible."),
    onSuccess: () => showToast("info", "Commande copiée."),
  });
  // The advice to open the page on a computer is hidden by CSS from the sm width up when the
  // pointer is fine, so it stays visible on phones and touch screens.
  return (
    <div className="flex flex-col gap-2 rounded-control bg-canvas p-3">
      <div className="flex items-center justify-between gap-3">
        <h3 className="font-semibold">{title}</h3>
        <Button look={concealed ? "main" : "plain"} icon={Copy} className="shrink-0" onClick={() => copy.run()}>
          Copier
        </Button>
      </div>
      <p className="font-semibold sm:pointer-fine:hidden">Ouvrez cette page sur l’ordinateur relié au routeur.</p>
      {concealed ? (
        <p className="text-muted text-sm">
          La commande contient les identifiants du routeur. Elle est volontairement masquée et sera copiée directement
          dans le presse-papiers.
        </p>
      ) : (
        <>
          <p className="text-muted text-sm">À coller dans le terminal du routeur, par exemple avec WinBox.</p>
          <pre className="wrap-anywhere whitespace-pre-wrap text-sm">{command}</pre>
        </>
      )}
    </div>
  );
};
