import { Button } from "@/ui/buttons/Button";
import { useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { NumberField } from "@/ui/form/NumberField";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { wireguardPeerFormSchema } from "../records/wireguard";
import { wireguardApi } from "./wireguardApi";

const newPeer = { peerPublicKey: "", allowedIps: "", persistentKeepalive: 25, name: "" };
const verbatim = { autoCapitalize: "none", autoCorrect: "off", spellCheck: false };

export const PeerForm = () => {
  const form = useSchemaForm(wireguardPeerFormSchema, newPeer, {
    latest: undefined,
    submit: wireguardApi.addPeer,
    success: "Peer ajouté avec succès.",
    invalidates: [["wifi", "wireguard", "peers"]],
    onSuccess: (): void => form.reset(),
  });
  const publicKey = useFormValue(form, "peerPublicKey");
  const allowedIps = useFormValue(form, "allowedIps");

  return (
    <Form form={form} aria-label="Ajouter un peer" className="grid @lg:grid-cols-2 items-start gap-3">
      <TextField form={form} name="peerPublicKey" label="Clé publique du peer" placeholder="Base64…" {...verbatim} />
      <TextField form={form} name="allowedIps" label="Allowed IPs (virgule)" placeholder="10.77.0.5/32" {...verbatim} />
      <NumberField
        form={form}
        name="persistentKeepalive"
        label="Persistent Keepalive (s)"
        placeholder="25"
        whenEmpty={0}
      />
      <TextField form={form} name="name" label="Nom / commentaire" placeholder="router-agence-1" />
      <Button
        type="submit"
        busy={form.isSending}
        disabled={!publicKey.trim() || !allowedIps.trim()}
        className="col-span-full @lg:justify-self-end"
      >
        {form.isSending ? "Ajout…" : "Ajouter"}
      </Button>
    </Form>
  );
};
