/*
 * Shows the form that creates a Wi-Fi network or edits an existing one, depending on whether
 * `network` is given. For a new network, the chosen router goes to `useRadios`, whose answer fills
 * the radio list and tells `createNetwork` whether another SSID can be added. An edit skips the
 * router and radio fields and goes through `updateNetwork`. Either way, a successful save
 * invalidates the site's networks and closes the modal.
 */
import { wordOf } from "@/core/values/words";
import { useFormValue } from "@/ui/form/Field";
import { FormModal } from "@/ui/form/FormModal";
import { SelectField } from "@/ui/form/SelectField";
import { SwitchField } from "@/ui/form/SwitchField";
import { TextField } from "@/ui/form/TextField";
import { type SchemaForm, useSchemaForm } from "@/ui/form/useSchemaForm";
import { toOptions } from "@/ui/inputs/options/toOptions";
import { type WifiDevice, wifiDeviceState, wifiDeviceStateWords } from "../records/device";
import { type WifiNetwork, wifiAccessWords, wifiSecurityWords } from "../records/network";
import { useWifiResource } from "../useWifiResource";
import { FailureBanner } from "../widgets/FailureBanner";
import { wifiApi } from "../wifiApi";
import { wifiErrorMessage } from "../wifiErrorMessage";
import { wifiWriteFailure } from "../wifiQueries";
import {
  createNetwork,
  type NetworkForm,
  type NetworkFormValues,
  networkFormSchema,
  networkFormValues,
  updateNetwork,
} from "./networkForm";

type NetworkModalProps = {
  siteId: number;
  /** The network to manage; none for a new one. */
  network?: WifiNetwork;
  /**
   * Routers of any lifecycle status may be passed: the modal itself offers only the active ones.
   */
  devices: readonly WifiDevice[];
  onClose: () => void;
};

export const NetworkModal = ({ siteId, network, devices, onClose }: NetworkModalProps) => {
  // Typed by hand because `submit` uses `radios`, which is itself worked out from this form's
  // values: left to inference, the two types could refer to each other in a circle.
  const form: SchemaForm<NetworkFormValues, NetworkForm> = useSchemaForm(
    networkFormSchema,
    networkFormValues(network),
    {
      // `radios` is declared further down, which works because this callback runs after the render
      // has assigned it; calling it while `useSchemaForm` is still running would throw. The id
      // matters here: a network without one takes the creation path, and the networks page opens
      // this modal only for networks that have one. `creationId` is passed on for a creation
      // alone.
      submit: (values, creationId) =>
        network?.networkId
          ? updateNetwork(siteId, network.networkId, values)
          : createNetwork(siteId, values, radios.supportsVirtualAccessPoints, creationId),
      latest:
        network &&
        (async () => {
          // The whole site's list is read and searched for this network. If it is no longer there,
          // the values fall back to the network the modal was opened with.
          const networks = await wifiApi.networks(siteId);
          return networkFormValues(networks.find(({ networkId }) => networkId === network.networkId) ?? network);
        }),
      success: "Réseau enregistré.",
      failure: wifiWriteFailure(),
      invalidates: [["wifi", "networks", siteId]],
      onSuccess: onClose,
    },
  );
  // These three values steer the render: the SSID feeds the title and the ticket warning, the
  // security mode hides the passphrase when it is `open`, and the router decides which radios are
  // read. Choosing a router also clears the radio, since an interface name belongs to one router.
  const ssid = useFormValue(form, "ssid");
  const securityMode = useFormValue(form, "securityMode");
  const deviceId = useFormValue(form, "deviceId");
  const routers = devices.filter(({ lifecycleStatus }) => lifecycleStatus === "active");
  // An edit passes no router, so no radio is read: the radio is chosen at creation only.
  const radios = useRadios(siteId, network ? undefined : routers.find((router) => router.deviceId === deviceId));
  // Being truthy implies that `network` exists, which is why the warning below can read
  // `network.ssid` without another test. The warning appears as soon as the typed SSID differs
  // from the saved one.
  const isOnTickets = network?.managed && network.accessMode !== "none" && network.securityMode !== "open";
  // Called when a mode is chosen or a passphrase typed. From then on the passphrase is checked,
  // unless the mode is `open`, and an update includes the security; without it, an edit leaves the
  // security out.
  const touchSecurity = () => form.setValue("securityTouched", true);

  // The error is blanked for `FormModal` because the banner at the end of the form shows it
  // instead, or the radios' error when the form has none.
  return (
    <FormModal
      form={{ ...form, error: null }}
      titre={network ? `Gérer le réseau ${ssid}` : "Nouveau réseau"}
      headerAction={
        <SwitchField
          form={form}
          name="enabled"
          label="Diffusion active"
          title="Active ou désactive la diffusion de ce SSID sur le routeur sans supprimer sa configuration."
        />
      }
      submitLabel={network ? "Appliquer au routeur" : "Créer sur le routeur"}
      onClose={onClose}
    >
      {!network && (
        <>
          <SelectField
            form={form}
            name="deviceId"
            label="Routeur"
            placeholder={routers.length > 0 ? "Sélectionner un routeur" : "Aucun routeur en service"}
            required
            options={routers.map(({ deviceId, name, lifecycleStatus, presence }) => ({
              value: deviceId,
              label: `${name} · ${wordOf(wifiDeviceStateWords, wifiDeviceState(lifecycleStatus, presence.status))}`,
            }))}
            onChosen={() => form.setValue("masterInterfaceName", null)}
          />
          <SelectField
            form={form}
            name="masterInterfaceName"
            label="Radio"
            placeholder={radios.isLoading ? "Lecture des radios..." : "Sélectionner une radio"}
            required
            disabled={radios.isLoading || radios.options.length === 0}
            options={radios.options}
          />
          {radios.refusesVirtualAccessPoints && (
            <p className="text-sm text-warning">
              Ce matériel ou cette pile Wi‑Fi ne permet pas d’ajouter un SSID virtuel. Vous pouvez adopter un réseau
              existant.
            </p>
          )}
        </>
      )}
      <TextField form={form} name="ssid" label="SSID" spellCheck={false} required />
      {isOnTickets && ssid !== network.ssid && (
        <p role="status" className="text-sm text-warning">
          Les tickets déjà imprimés portent l’ancien nom du réseau. Imprimez de nouveau ceux qui servent encore.
        </p>
      )}
      <SelectField
        form={form}
        name="securityMode"
        label="Sécurité Wi-Fi"
        options={toOptions(wifiSecurityWords)}
        onChosen={touchSecurity}
      />
      {securityMode !== "open" && (
        <TextField
          form={form}
          name="passphrase"
          type="password"
          autoComplete="new-password"
          label={network ? "Nouveau mot de passe (laisser vide pour conserver)" : "Mot de passe Wi-Fi"}
          required={!network}
          onInput={touchSecurity}
        />
      )}
      <SelectField
        form={form}
        name="accessMode"
        label="Gestion des accès"
        labelInfo="Détermine comment Brevantil contrôle l’accès à ce réseau : aucun contrôle, vouchers, portail captif, RADIUS ou mode hybride."
        options={toOptions(wifiAccessWords)}
      />
      <FailureBanner title="Opération réseau impossible" error={form.error ?? radios.error} />
    </FormModal>
  );
};

/** The radios as the router reports them now or, when it can’t be read, as its record lists them. */
const useRadios = (siteId: number, router: WifiDevice | undefined) => {
  // Under the routers’ key, so that it reloads with them.
  const { data, error, isLoading } = useWifiResource(
    ["devices", siteId, "radios", router?.deviceId],
    router ? () => wifiApi.wirelessState(siteId, router.deviceId) : null,
    { noCache: true },
  );
  // After a failed read, data from an earlier one is ignored, and the router's record takes over.
  const state = error ? undefined : data;
  const known = router?.capabilities.wirelessRadioInterfaces ?? [];
  // Recorded radios have no band: a recorded `wlan1` becomes an option labelled `wlan1`, while a
  // live one with the band `5ghz` reads `wlan1 · 5ghz`. An empty list from a successful read is
  // kept, as `??` replaces only null and undefined.
  const radios = state?.radios ?? known.map((interfaceName) => ({ interfaceName, band: null }));
  // The two flags about virtual access points aren't opposites. Support may come from the live
  // state or from the record, whereas a refusal needs an explicit `false` from the live state;
  // during a first read with nothing on record, both are false and no warning shows. A read error
  // is reported only when the record lists no radio to fall back on.
  return {
    isLoading,
    options: radios.map(({ interfaceName, band }) => ({
      value: interfaceName,
      label: band ? `${interfaceName} · ${band}` : interfaceName,
    })),
    supportsVirtualAccessPoints: Boolean(
      state?.supportsVirtualAccessPoints || router?.capabilities.supportsVirtualAccessPoints,
    ),
    refusesVirtualAccessPoints: state?.supportsVirtualAccessPoints === false,
    error:
      error && known.length === 0 ? wifiErrorMessage(error.cause, "Lecture des radios du routeur impossible.") : null,
  };
};
