// Type-checks with one platform's file endings, given as ".web," or ".android,.native,". They count
// for our own files alone: the web types of some libraries are incomplete.
import ts from "typescript";

const moduleSuffixes = process.argv[2].split(",");
const { options, fileNames } = ts.getParsedCommandLineOfConfigFile(
  "tsconfig.json",
  { noEmit: true },
  { ...ts.sys, onUnRecoverableConfigFileDiagnostic: console.error },
);
const host = ts.createCompilerHost(options);
host.resolveModuleNameLiterals = (literals, importer, redirect, given, file) =>
  literals.map((literal) => {
    const own = importer.includes("/node_modules/") ? given : { ...given, moduleSuffixes };
    const mode = ts.getModeForUsageLocation(file, literal, given);
    return ts.resolveModuleName(literal.text, importer, own, host, undefined, redirect, mode);
  });
const faults = ts.getPreEmitDiagnostics(ts.createProgram(fileNames, options, host));
console.error(ts.formatDiagnosticsWithColorAndContext(faults, host));
process.exitCode = faults.length > 0 ? 1 : 0;
