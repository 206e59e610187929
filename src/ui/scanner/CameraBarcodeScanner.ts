import { clamp } from "@/core/values/clamp";
import { applyToCamera, keepInFocus, readCameraCapabilities } from "./cameraTrack";
import { createDecoders } from "./decoders/createDecoders";
import { openCamera } from "./openCamera";
import { type CameraReadListeners, readCodes } from "./readCodes";
import { barcodeFormats, type CameraCapabilities, type CameraScannerOptions } from "./scanTypes";

/** Reads the codes that are held in front of the camera, from `start` until `stop`. */
export class CameraBarcodeScanner {
  readonly #listeners: CameraReadListeners;
  #run = new AbortController();
  #track: MediaStreamTrack | null = null;

  constructor(
    onScan: CameraReadListeners["onScan"],
    onError: CameraReadListeners["onError"],
    onEmpty: CameraReadListeners["onEmpty"],
    onDetect: CameraReadListeners["onDetect"],
    onLocate: CameraReadListeners["onLocate"],
    private readonly onCapabilities: (capabilities: CameraCapabilities) => void,
  ) {
    this.#listeners = { onScan, onError, onEmpty, onDetect, onLocate };
  }

  /** Fails with an "AbortError" when it is stopped before the camera is there. */
  async start(video: HTMLVideoElement, options: CameraScannerOptions = {}) {
    const {
      formats = barcodeFormats,
      duplicateDelayMs = 1000,
      scanIntervalMs = 120,
      maxLinearAverageError = 0.25,
    } = options;
    this.stop();
    const run = new AbortController();
    this.#run = run;
    try {
      const track = await openCamera(video, options, run.signal);
      if (track) await keepInFocus(track);
      const decoders = await createDecoders(formats, maxLinearAverageError);
      run.signal.throwIfAborted();
      this.#track = track;
      if (track) this.onCapabilities(readCameraCapabilities(track));
      readCodes(video, decoders, { scanIntervalMs, duplicateDelayMs }, this.#listeners, run.signal);
    } catch (error) {
      if (this.#run === run) this.stop();
      throw error;
    }
  }

  stop() {
    this.#run.abort();
    this.#track = null;
    this.#listeners.onLocate(null);
    this.onCapabilities({ torch: false });
  }

  async setTorch(on: boolean) {
    if (this.#track && readCameraCapabilities(this.#track).torch) await applyToCamera(this.#track, { torch: on });
  }

  async setZoom(value: number) {
    const track = this.#track;
    const zoom = track && readCameraCapabilities(track).zoom;
    if (!zoom) return;
    await applyToCamera(track, { zoom: clamp(value, zoom.min, zoom.max) });
    if (this.#track === track) this.onCapabilities(readCameraCapabilities(track));
  }
}
