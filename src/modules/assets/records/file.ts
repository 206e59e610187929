export type AssetFile = {
  id: number;
  fileName: string;
  /** "photo" or "document"; an older file may carry "image", a MIME type or nothing. */
  fileType: string;
  mimeType: string;
  createdAt: string;
};

/** What an asset takes, and all that a window may show: none of them can hold a page’s script. */
export const assetFileTypes = {
  "application/pdf": [".pdf"],
  "image/png": [".png"],
  "image/jpeg": [".jpg", ".jpeg"],
  "image/webp": [".webp"],
};

export const maxAssetPhotos = 6;

export const isAssetPhoto = ({ fileType, mimeType }: Pick<AssetFile, "fileType" | "mimeType">) =>
  /^(photo$|image$|image\/)/i.test(fileType) || /^image\//i.test(mimeType);

export const photoLimitMessage = `La limite de ${maxAssetPhotos} photos est atteinte pour cet asset.`;
