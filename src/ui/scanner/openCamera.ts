import { toError } from "@/core/session/toError";
import type { CameraScannerOptions } from "./scanTypes";

/**
 * Shows a camera in the video element until the signal aborts. Whatever the moment, even before the person has
 * answered the permission prompt, an abort releases the camera at once.
 */
export const openCamera = async (video: HTMLVideoElement, options: CameraScannerOptions, signal: AbortSignal) => {
  const stream = await requestCameraStream(cameraConstraints(options));
  const release = () => {
    for (const track of stream.getTracks()) track.stop();
    if (video.srcObject !== stream) return;
    video.pause();
    video.srcObject = null;
  };
  if (signal.aborted) release();
  signal.throwIfAborted();
  signal.addEventListener("abort", release, { once: true });

  video.srcObject = stream;
  await waitForVideoReady(video, signal);
  await video.play();
  return stream.getVideoTracks()[0] ?? null;
};

const cameraConstraints = ({ deviceId }: CameraScannerOptions): MediaStreamConstraints => ({
  audio: false,
  video: {
    ...(deviceId ? { deviceId: { exact: deviceId } } : { facingMode: { ideal: "environment" } }),
    width: { ideal: 1280 },
    height: { ideal: 720 },
  },
});

type PrefixedNavigator = Navigator & {
  webkitGetUserMedia?: (
    constraints: MediaStreamConstraints,
    onStream: (stream: MediaStream) => void,
    onRefusal: (error: unknown) => void,
  ) => void;
};

const requestCameraStream = async (constraints: MediaStreamConstraints): Promise<MediaStream> => {
  if (typeof navigator === "undefined") throw new Error("cameraGetUserMediaUnavailable");
  // An insecure context has no `mediaDevices`, whatever the types say.
  const { mediaDevices, webkitGetUserMedia }: Partial<PrefixedNavigator> = navigator;
  if (mediaDevices) return mediaDevices.getUserMedia(constraints);
  if (!webkitGetUserMedia) throw new Error("cameraGetUserMediaUnavailable");
  return new Promise((resolve, reject) => {
    webkitGetUserMedia.call(navigator, constraints, resolve, (error) =>
      reject(toError(error, "La caméra a produit une erreur invalide.")),
    );
  });
};

const waitForVideoReady = async (video: HTMLVideoElement, signal: AbortSignal) => {
  if (video.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA) return;
  const settled = new AbortController();
  const whileWaiting = { signal: settled.signal };
  await new Promise<unknown>((resolve, reject) => {
    video.addEventListener("loadedmetadata", resolve, whileWaiting);
    video.addEventListener("canplay", resolve, whileWaiting);
    video.addEventListener("error", () => reject(new Error("cameraVideoUnavailable")), whileWaiting);
    signal.addEventListener("abort", () => reject(signal.reason), whileWaiting);
  }).finally(() => settled.abort());
};
