import { io } from "socket.io-client";
import { apiBaseUrl } from "@/core/api/transport/apiUrl";
import { socketOptions } from "@/core/realtime/connectSocket";
import { checkTrackingToken } from "./papiPaymentSession";

/** The connection of one payment, not yet connected. It carries nothing of the person's session. */
export const papiPaymentSocket = (reference: string, trackingToken: string) => {
  if (!reference.trim()) throw new Error("La référence de suivi PAPI est obligatoire.");
  return io(new URL(apiBaseUrl()).origin, {
    ...socketOptions,
    path: "/socket.io",
    auth: { paymentReference: reference.trim(), paymentTrackingToken: checkTrackingToken(trackingToken) },
    withCredentials: false,
  });
};
