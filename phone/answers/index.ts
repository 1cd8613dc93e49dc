import { answerCardService } from "./cardService";
import type { AnswerFor } from "./device";
import { answerExpo } from "./expo";
import { answerNetwork } from "./network";
import { answerPictures } from "./pictures";
import { answerReactNative } from "./reactNative";
import { answerStorage } from "./storage";
import { answerVendors } from "./vendors";

const parts = [
  answerReactNative,
  answerExpo,
  answerStorage,
  answerNetwork,
  answerPictures,
  answerCardService,
  answerVendors,
];

export const answerAll: AnswerFor = (device) =>
  Object.assign({}, ...parts.map((answer) => answer(device)));
