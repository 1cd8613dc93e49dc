import { answerCardReader } from "./cardReader";
import { answerCardService } from "./cardService";
import type { AnswerFor } from "./device";
import { answerExpo } from "./expo";
import { answerMessenger } from "./messenger";
import { answerNetwork } from "./network";
import { answerPaypal } from "./paypal";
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
  answerCardReader,
  answerPaypal,
  answerMessenger,
  answerVendors,
];

export const answerAll: AnswerFor = (device) =>
  Object.assign({}, ...parts.map((answer) => answer(device)));
