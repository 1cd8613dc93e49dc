export { createLocalExperiments as createExperiments } from "./localExperiments";
