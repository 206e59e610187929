export type AssetFile = {
  id: number;
  fileName: string;
  /** "photo" or "document"; an older file may carry "image", a MIME type or nothing. */
  fileType: string;
  mimeType: string;
  createdAt: string;
};

export const maxAssetPhotos = 6;

export const isAssetPhoto = ({ fileType, mimeType }: Pick<AssetFile, "fileType" | "mimeType">) =>
  /^(photo$|image$|image\/)/i.test(fileType) || /^image\//i.test(mimeType);
