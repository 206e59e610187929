/** The events that the platform sends on the realtime channel. */
export type ServerEvent =
  | "communications:changed"
  | "compte:verification:approved"
  | "compte:verification:rejected"
  | "contact:changed"
  | "espace:creationChanged"
  | "espace:presence"
  | "espace:updated"
  | "mediathequeReaderChanged"
  | "message:changed"
  | "message:new"
  | "message:notify"
  | "message:read"
  | "module:activationChanged"
  | "module:availabilityChanged"
  | "notification:changed"
  | "ocr:job:update"
  | "presence:initial"
  | "presence:update"
  | "security:2fa:changed"
  | "serviceClient:accessChanged"
  | "serviceClient:offerChanged"
  | "session:update"
  | "tasmio:import:progress"
  | "tasmio:import:result";

/** The events that the application sends to the platform. */
export type ClientEvent =
  | "conversations:join"
  | "espace:change"
  | "espace:leave"
  | "presence:active"
  | "presence:idle"
  | "presence:ping"
  | "presence:request"
  | "presence:subscribe"
  | "presence:unsubscribe"
  | "tasmio:import:request";
