/*
 * Describes what a provider must supply to be used by the shared sign-in entry, and what its
 * button and registration form receive in return.
 */
import type { ComponentType } from "react";
import type { JsonObject } from "@/core/records/json";
import type { SocialAuthApi } from "./socialAuthApi";
import type { SocialRegistrationChallenge } from "./socialAuthRecords";

export type ProviderButtonProps<Config> = {
  config: Config;
  busy: boolean;
  isLinking: boolean;
  /** Called with the way to the provider's proof of who the person is. */
  onProof: (ask: () => Promise<string>) => void;
  /**
   * The message stands under the button, unless a failed proof has an error of its own to show.
   */
  onError: (message: string) => void;
};

export type ProviderRegistrationProps = {
  challenge: SocialRegistrationChallenge;
  describe: (failure: unknown) => string;
  onRegister: (profile: JsonObject) => Promise<void>;
  onCancel: () => void;
};

export type SocialProvider<Config> = {
  /**
   * Also selects the registration form and forms part of the configuration's query key.
   */
  name: "Google" | "Facebook";
  api: SocialAuthApi<Config>;
  Button: ComponentType<ProviderButtonProps<Config>>;
};
