import { QrCode } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { DetailList } from "@/ui/cards/DetailList";
import { useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { type WireguardClientConfiguration, wireguardClientInputSchema } from "../records/wireguard";
import { wireguardApi } from "./wireguardApi";

export const ClientConfigurationForm = () => {
  // It holds a private key, so it lives here and not in the query cache: leaving the page forgets it.
  const [client, setClient] = useState<WireguardClientConfiguration | null>(null);
  const form = useSchemaForm(
    wireguardClientInputSchema,
    { name: "" },
    {
      latest: undefined,
      submit: wireguardApi.createClientConfiguration,
      success: "Configuration WireGuard générée avec succès.",
      invalidates: [["wifi", "wireguard"]],
      onSuccess: (created): void => {
        setClient(created);
        form.reset();
      },
    },
  );
  const name = useFormValue(form, "name");

  return (
    <>
      <Form form={form} aria-label="Configuration client" className="grid @lg:grid-cols-[1fr_auto] items-start gap-3">
        <TextField
          form={form}
          name="name"
          label="Nom du client"
          placeholder="smartphone-direction, laptop-support..."
        />
        <Button
          type="submit"
          look="main"
          icon={QrCode}
          busy={form.isSending}
          disabled={!name.trim()}
          className="@lg:mt-6"
        >
          {form.isSending ? "Génération…" : "Générer"}
        </Button>
      </Form>
      {client && <ClientConfiguration client={client} />}
    </>
  );
};

const ClientConfiguration = ({ client }: { client: WireguardClientConfiguration }) => (
  <div className="grid @2xl:grid-cols-[auto_1fr] items-start gap-4">
    <img
      src={client.qrCodeDataUrl}
      alt="QR code WireGuard"
      className="mx-auto aspect-square w-80 max-w-full rounded-control"
    />
    <div className="flex min-w-0 flex-col gap-3">
      <DetailList
        details={[
          ["Nom:", client.name],
          ["Clé publique client:", client.peerPublicKey],
          ["IP tunnel:", client.tunnelIp],
        ]}
      />
      {/* Without `autoComplete="off"` a browser may save a field’s text with the session’s history. */}
      <textarea
        readOnly
        rows={12}
        value={client.configuration}
        aria-label="Configuration du client"
        autoComplete="off"
        spellCheck={false}
        className="w-full rounded-control border border-field-line bg-canvas p-3 font-mono text-sm"
      />
    </div>
  </div>
);
