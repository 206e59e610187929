import { dynamic } from "@/core/navigation/routes/dynamic";
import { getNativeBridge } from "@/core/shell/nativeBridge";
import { FacebookButton } from "./FacebookButton";
import { SocialAuthEntry, type SocialAuthEntryProps } from "./SocialAuthEntry";
import { facebookAuthApi } from "./socialAuthApi";
import type { FacebookAuthConfig } from "./socialAuthRecords";
import type { ProviderButtonProps, SocialProvider } from "./socialProvider";

const FacebookScriptButton = dynamic(() => import("./web/FacebookScriptButton"));

const FacebookEntryButton = (props: ProviderButtonProps<FacebookAuthConfig>) => {
  const bridge = getNativeBridge();
  if (!bridge) return <FacebookScriptButton {...props} />;
  const { config, busy, isLinking, onProof } = props;
  return (
    <FacebookButton
      busy={busy}
      isLinking={isLinking}
      onClick={() => onProof(() => bridge.facebookAccessToken(config.appId))}
    />
  );
};

const facebook: SocialProvider<FacebookAuthConfig> = {
  name: "Facebook",
  api: facebookAuthApi,
  Button: FacebookEntryButton,
};

export const FacebookAuthEntry = (props: SocialAuthEntryProps) => <SocialAuthEntry {...props} provider={facebook} />;
