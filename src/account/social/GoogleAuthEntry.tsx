import { dynamic } from "@/core/navigation/routes/dynamic";
import { getNativeBridge } from "@/core/shell/nativeBridge";
import { ProviderButton } from "./ProviderButton";
import { SocialAuthEntry, type SocialAuthEntryProps } from "./SocialAuthEntry";
import { googleAuthApi } from "./socialAuthApi";
import type { GoogleAuthConfig } from "./socialAuthRecords";
import type { ProviderButtonProps, SocialProvider } from "./socialProvider";

const GoogleScriptButton = dynamic(() => import("./web/GoogleScriptButton"));

const GoogleButton = (props: ProviderButtonProps<GoogleAuthConfig>) => {
  const bridge = getNativeBridge();
  if (!bridge) return <GoogleScriptButton {...props} />;
  const { config, busy, onProof } = props;
  return (
    <ProviderButton
      provider="Google"
      busy={busy}
      onClick={() => onProof(() => bridge.googleCredential(config.clientId))}
    >
      Continuer avec Google
    </ProviderButton>
  );
};

const google: SocialProvider<GoogleAuthConfig> = {
  name: "Google",
  api: googleAuthApi,
  Button: GoogleButton,
};

export const GoogleAuthEntry = (props: SocialAuthEntryProps) => <SocialAuthEntry {...props} provider={google} />;
