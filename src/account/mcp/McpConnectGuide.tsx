/*
 * Explains how to connect an assistant, shows the MCP server address with a copy button and links
 * to the documentation's guides. The address comes from the parent and has three states: known,
 * still awaited, or unavailable, in which case a sentence takes the place of the address card.
 */
import { Copy } from "lucide-react";
import { useState } from "react";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { Button } from "@/ui/buttons/Button";
import { SectionHeader } from "@/ui/page/SectionHeader";

/**
 * `section` is the fragment added to `/mcp/documentation`, so it has to match an anchor of that
 * page.
 */
const guides = [
  { label: "Connecter ChatGPT", section: "chatgpt" },
  { label: "Connecter Claude", section: "claude" },
  { label: "Connecter un autre client MCP", section: "autres-clients" },
  { label: "Sécurité et confidentialité", section: "confidentialite" },
];

type McpConnectGuideProps = {
  /** Not there before the platform has told it. */
  address: string | undefined;
  /**
   * Tells a failed lookup from one still running, as `address` is undefined in both.
   */
  isAddressUnavailable: boolean;
};

export const McpConnectGuide = ({ address, isAddressUnavailable }: McpConnectGuideProps) => (
  <section className="flex flex-col gap-4">
    <SectionHeader
      titre="Connecter un assistant"
      infos="La connexion est initiée depuis votre assistant, puis autorisée dans Brevantil."
    />
    <p>
      Ajoutez le serveur MCP dans votre assistant compatible, puis connectez votre compte Brevantil, choisissez un
      espace et sélectionnez les lectures à autoriser. Aucune clé API IA n’est requise.
    </p>
    {isAddressUnavailable ? (
      <p role="status" className="text-muted">
        L’adresse du serveur n’a pas pu être confirmée. Consultez la documentation pour connaître l’adresse de
        production.
      </p>
    ) : (
      <ServerAddress address={address} />
    )}
    <nav aria-label="Guides de connexion" className="flex flex-wrap gap-2">
      {guides.map(({ label, section }) => (
        <WorkspaceLink key={section} href={`/mcp/documentation#${section}`} className="btn-blanc">
          {label}
        </WorkspaceLink>
      ))}
    </nav>
  </section>
);

/**
 * An awaited address becomes an empty string: the code line keeps its height through `min-h-lh`,
 * and the copy button stays disabled.
 */
const ServerAddress = ({ address = "" }: { address: string | undefined }) => {
  // While this is empty, `empty:hidden` takes the status line out of the layout.
  const [copyStatus, setCopyStatus] = useState("");
  const copy = async () => {
    try {
      // Stays inside the `try`: the browser may reject the write, and outside a secure context
      // `navigator.clipboard` is undefined. Both end in the advice to copy by hand.
      await navigator.clipboard.writeText(address);
      setCopyStatus("Adresse copiée.");
    } catch {
      setCopyStatus("Copie indisponible : sélectionnez et copiez l’adresse manuellement.");
    }
  };
  return (
    <div className="card flex flex-wrap items-center justify-between gap-3">
      <div className="min-w-0">
        <h3 className="text-muted text-sm">Adresse du serveur MCP</h3>
        <code className="wrap-anywhere block min-h-lh select-all">{address}</code>
      </div>
      <Button icon={Copy} disabled={!address} onClick={copy}>
        Copier l’adresse
      </Button>
      <p role="status" className="basis-full text-muted text-sm empty:hidden">
        {copyStatus}
      </p>
    </div>
  );
};
