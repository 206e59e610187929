import { Gauge } from "lucide-react";
import { useState } from "react";
import { askManager } from "@/core/values/askManager";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import type { WifiDevice } from "../records/device";
import { wifiErrorMessages } from "../records/errorCodes";
import { WifiRouterConfigurationModal } from "./WifiRouterConfigurationModal";

type MissingLimitsProps = {
  /** Why no ticket was made. */
  error: string | null;
  siteId: number;
  planId: number | null | undefined;
  device: WifiDevice | undefined;
  onClose: () => void;
};

/** The way out when a router refuses a plan’s tickets because it lacks the plan’s limits: enters them there. */
export const MissingLimits = ({ error, siteId, planId, device, onClose }: MissingLimitsProps) => {
  const may = useMay();
  const [isOpen, setOpen] = useState(false);
  const isMissing = error === wifiErrorMessages.wifiRouterPlanConfigurationRequired;
  if (!isMissing || !planId || !device) return null;
  if (!may("wifi.settings.manage")) return <p>{askManager}</p>;
  return (
    <>
      <Button icon={Gauge} className="sm:self-start" onClick={() => setOpen(true)}>
        Durée, quota et débits
      </Button>
      <WifiRouterConfigurationModal
        open={isOpen}
        siteId={siteId}
        deviceId={device.deviceId}
        deviceName={device.name}
        initialPlanId={planId}
        onClose={() => {
          setOpen(false);
          onClose();
        }}
      />
    </>
  );
};
