import { computeCropRect, type Point, scanCropRegion, toDetectionBox } from "./frameGeometry";

/** Draws the decoded region of the video on the canvas; null while the video has no picture. */
export const captureFrame = (video: HTMLVideoElement, surface: HTMLCanvasElement) => {
  const { videoWidth, videoHeight } = video;
  if (video.readyState < HTMLMediaElement.HAVE_CURRENT_DATA || videoWidth === 0 || videoHeight === 0) return null;
  const context = surface.getContext("2d", { willReadFrequently: true });
  if (!context) return null;

  const { x, y, width, height } = computeCropRect(videoWidth, videoHeight, scanCropRegion);
  if (surface.width !== width) surface.width = width;
  if (surface.height !== height) surface.height = height;
  context.drawImage(video, x, y, width, height, 0, 0, width, height);
  return {
    /** Maps canvas pixels to the camera's full frame. */
    locate: (points: Point[]) =>
      toDetectionBox(
        points.map((point) => ({ x: point.x + x, y: point.y + y })),
        videoWidth,
        videoHeight,
      ),
  };
};
