import { clamp } from "@/core/values/clamp";

import type { CameraCapabilities } from "./scanTypes";

/** The controls of a phone's camera, which not every browser's types know. */
type CameraControls = { torch?: boolean; zoom?: number; focusMode?: string };
type ControllableCapabilities = MediaTrackCapabilities & {
  torch?: boolean;
  zoom?: { min: number; max: number; step?: number };
  focusMode?: string[];
};

export const applyToCamera = (track: MediaStreamTrack, controls: CameraControls) => {
  const constraint: MediaTrackConstraintSet & CameraControls = controls;
  return track.applyConstraints({ advanced: [constraint] });
};

export const readCameraCapabilities = (track: MediaStreamTrack): CameraCapabilities => {
  const { torch = false, zoom }: ControllableCapabilities = track.getCapabilities();
  if (!zoom) return { torch };
  const settings: MediaTrackSettings & CameraControls = track.getSettings();
  const { min, max, step = 0 } = zoom;
  return { torch, zoom: { min, max, step: step > 0 ? step : 0.1, value: settings.zoom ?? clamp(1, min, max) } };
};

export const keepInFocus = async (track: MediaStreamTrack) => {
  const { focusMode = [] }: ControllableCapabilities = track.getCapabilities();
  // A camera that refuses still shows a picture.
  if (focusMode.includes("continuous")) await applyToCamera(track, { focusMode: "continuous" }).catch(() => {});
};
