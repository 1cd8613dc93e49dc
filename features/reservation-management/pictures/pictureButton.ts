interface ButtonState {
  hasSaved: boolean;
  hasPicture: boolean;
  isTakingPicture: boolean;
  isSaving: boolean;
  autoSave: boolean;
  isAsync: boolean;
}

/** What the main button below the camera does next. With "wait", it is disabled. */
export function pictureButton(state: ButtonState): "done" | "save" | "take" | "wait" {
  const { hasSaved, hasPicture, isTakingPicture, isSaving, autoSave, isAsync } = state;
  if (hasSaved) return "done";
  if (autoSave) return hasPicture ? "wait" : "take";
  if (isTakingPicture || (isSaving && !isAsync)) return "wait";
  return hasPicture ? "save" : "take";
}
