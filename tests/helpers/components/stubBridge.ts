import { vi } from "vitest";
import { type NativeBridge, setNativeBridge } from "@/core/shell/nativeBridge";

/** Puts a device without a session under the application, for tests; gives what it is told to keep of the answers. */
export const stubBridge = (readLocation = () => "https://brevantil.test/") => {
  const receiveHeaders = vi.fn<NativeBridge["receiveHeaders"]>(async () => {});
  const bridge: Partial<NativeBridge> = {
    headers: async () => new Headers(),
    receiveHeaders,
    haptic: async () => {},
    location: () => new URL(readLocation()),
  };
  setNativeBridge(bridge as NativeBridge);
  return receiveHeaders;
};
