/*
 * Collects what is needed to start the provisioning of a router, and sends it. The raw values go
 * through `startSchema`, which checks them and reshapes them into the API's input; the record that
 * comes back is handed to `onStarted`, while a failure calls `onFailed`. The chosen mode and
 * version are also read live, to decide which help and fields appear and whether the form can be
 * sent.
 */
import * as v from "valibot";
import { WorkspaceLink } from "@/core/navigation/WorkspaceLink";
import { Button } from "@/ui/buttons/Button";
import { Field, useFormValue } from "@/ui/form/Field";
import { Form } from "@/ui/form/Form";
import { TextField } from "@/ui/form/TextField";
import { useSchemaForm } from "@/ui/form/useSchemaForm";
import { Input } from "@/ui/inputs/Input";
import { RadioCards } from "@/ui/inputs/RadioCards";
import {
  routerNameSchema,
  type WifiProvisioningInput,
  type WifiRouterProvisioning,
  wifiProvisioningModes,
} from "../../records/provisioning";
import { wifiApi } from "../../wifiApi";
import { wifiWriteFailure } from "../../wifiQueries";
import { Panel } from "../panels";
import { stepFailure } from "./onboardingCommands";
import { WifiOnboardingCommand } from "./WifiOnboardingCommand";

/**
 * A null version passes the type and is then refused with the message that asks for a
 * confirmation. The check on mode and ssid reads just those two, so it can report beside errors on
 * other fields, and `forward` puts its message on the ssid field. Trimming comes first: "  "
 * becomes "" and fails for configureNew. For "Café", the transform then gives wireless { ssid:
 * "Café" } and a DHCP bootstrapWan; with preserveExisting both are null and the ssid is dropped.
 */
const startSchema = v.pipe(
  v.object({
    name: routerNameSchema,
    mode: v.picklist(wifiProvisioningModes),
    routerosMajor: v.pipe(v.nullable(v.number()), v.number("Confirmez que RouterOS 7 est installé sur ce routeur.")),
    ssid: v.pipe(v.string(), v.trim()),
  }),
  v.forward(
    v.partialCheck(
      [["mode"], ["ssid"]],
      ({ mode, ssid }) => mode !== "configureNew" || ssid !== "",
      "Indiquez le nom du Wi‑Fi public.",
    ),
    ["ssid"],
  ),
  v.transform(
    ({ ssid, ...start }): WifiProvisioningInput => ({
      ...start,
      bootstrapWan: start.mode === "configureNew" ? { interfaceName: null, connectionMode: "dhcp" } : null,
      wireless: start.mode === "configureNew" ? { ssid } : null,
    }),
  ),
);

/**
 * Each value has to be one of `wifiProvisioningModes`, or the schema would refuse the card that
 * was picked. `as const` keeps the values as literals instead of widening them to string.
 */
const modes = [
  {
    value: "preserveExisting",
    label: "Routeur déjà configuré",
    description: "Découvrir puis adopter la configuration sans modifier le réseau avant votre validation.",
  },
  {
    value: "configureNew",
    label: "Routeur neuf ou réinitialisé",
    description:
      "Confier entièrement le routeur à Brevantil\u00a0: remise à zéro, Internet, réseau interne et Wi‑Fi public automatiques.",
  },
] as const;

/**
 * A single card, used as a confirmation: picking it moves `routerosMajor` from null to 7, which
 * enables the submit button.
 */
const versions = [
  { value: 7, label: "RouterOS 7", description: "Brevantil utilise WireGuard pour se connecter au routeur." },
];

/**
 * `onStarted` receives the record that the API returned. `onFailed` receives nothing: the form
 * words the error itself through its `failure` option, and the caller only has to bring its own
 * data up to date.
 */
type OnboardingStartFormProps = {
  siteId: number;
  siteName: string;
  onStarted: (provisioning: WifiRouterProvisioning) => void;
  onFailed: () => void;
};

export const OnboardingStartForm = ({ siteId, siteName, onStarted, onFailed }: OnboardingStartFormProps) => {
  // The mode starts on the choice that keeps the router's configuration, so erasing it takes a
  // deliberate pick. The version starts at null so that it must be confirmed by hand.
  const form = useSchemaForm(
    startSchema,
    { name: "", mode: "preserveExisting", routerosMajor: null, ssid: "" },
    {
      latest: undefined,
      // `input` is the output of the schema, not the raw values: `bootstrapWan` and `wireless` are
      // already filled or null according to the mode.
      submit: (input, creationId) => wifiApi.startRouterProvisioning(siteId, input, creationId),
      failure: wifiWriteFailure(stepFailure),
      onSuccess: onStarted,
      onError: onFailed,
    },
  );
  // Text left in the ssid field after a return to preserveExisting isn't sent, since the schema's
  // transform drops it for that mode.
  const mode = useFormValue(form, "mode");
  // Null until the card is picked, so the tests below compare with null.
  const version = useFormValue(form, "routerosMajor");

  // Three layouts follow from the two values. Without a version, the command that prints it is
  // offered and the submit button is disabled. With version 7 and configureNew, the cabling
  // instructions and the ssid field appear. With version 7 and preserveExisting, nothing is added,
  // because the name is then all that is left to fill in.
  return (
    <div className="max-w-3xl">
      <Panel title="Identifier le routeur">
        <p className="text-muted">
          Donnez un nom au routeur de ce site. Le serveur générera et conservera ensuite les identifiants de manière
          sécurisée.
        </p>
        <Form form={form} className="flex flex-col gap-4">
          <div className="grid items-start gap-3 sm:grid-cols-2">
            <Input mode="label" label="Site" value={siteName} readOnly />
            <TextField form={form} name="name" label="Nom du routeur" placeholder="Routeur principal" required />
          </div>
          <Field form={form} name="mode">
            {(field) => <RadioCards label="État du routeur" options={modes} {...field} />}
          </Field>
          <Field form={form} name="routerosMajor">
            {(field) => <RadioCards label="Version RouterOS requise" options={versions} {...field} />}
          </Field>
          {version === null && (
            <WifiOnboardingCommand title="Détecter la version RouterOS" command=":put [/system resource get version]" />
          )}
          {version !== null && mode === "configureNew" && (
            <>
              <p className="rounded-control bg-info-soft p-3">
                La commande sera spécialisée pour RouterOS {version} uniquement et utilisera WireGuard. Branchez
                l’arrivée Internet d’une box ou d’un routeur avec DHCP actif sur le port Ethernet de votre choix, puis
                connectez votre ordinateur à un autre port pour ouvrir le terminal WinBox par adresse MAC. La commande
                initiale détecte l’arrivée DHCP et configure automatiquement l’accès Internet, puis le tunnel vers
                Brevantil. Le MikroTik n’a pas besoin d’être déjà connecté à Internet. Brevantil effacera la
                configuration par API après validation de tous les prérequis. Les ports restants formeront le réseau
                interne. Les radios diffuseront le Wi‑Fi public avec accès par ticket. Sans radio, le dernier port
                Ethernet sera réservé à un point d’accès public.
              </p>
              <TextField form={form} name="ssid" label="Nom du Wi-Fi public" maxLength={32} required />
            </>
          )}
          <div className="flex justify-end gap-2 max-sm:*:flex-1">
            <WorkspaceLink href={`/espace/wifi/sites/${siteId}/devices`} className="btn-blanc" onClick={form.giveUp}>
              Annuler
            </WorkspaceLink>
            <Button type="submit" look="main" busy={form.isSending} disabled={version === null}>
              {form.isSending ? "Préparation…" : "Continuer"}
            </Button>
          </div>
        </Form>
      </Panel>
    </div>
  );
};
