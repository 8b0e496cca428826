export interface Size {
  width: number;
  height: number;
}

export interface Photo extends Size {
  uri: string;
}

export interface PictureWish {
  /** The picture is made smaller until it fits in here, and never larger. */
  within: Size;
  /** Only the middle part with these proportions stays: what a camera view of this size shows. */
  cutTo?: Size;
  /** A picture that is wider than high is given a quarter turn to the right. */
  portrait?: boolean;
}

/** The steps from an upright picture to the wished one, in their order. */
export function planPicture(picture: Size, { within, cutTo, portrait }: PictureWish) {
  const turn = portrait && picture.width > picture.height ? 90 : 0;
  const turned = turn ? { width: picture.height, height: picture.width } : picture;

  const ratio = (cutTo ?? turned).width / (cutTo ?? turned).height;
  const width = Math.min(turned.width, Math.round(turned.height * ratio));
  const height = Math.min(turned.height, Math.round(turned.width / ratio));
  const originX = Math.floor((turned.width - width) / 2);
  const originY = Math.floor((turned.height - height) / 2);

  const scale = Math.min(1, within.width / width, within.height / height);
  const scaled = (side: number) => Math.max(1, Math.round(side * scale));
  return { turn, cut: { originX, originY, width, height }, size: { width: scaled(width), height: scaled(height) } };
}
