// Checks the types for one platform, given by its file endings: ".web," or ".android,.native,".
// Libraries are always read without these endings, as the web types of some are incomplete.
import ts from "typescript";

const moduleSuffixes = process.argv[2].split(",");
const { options, fileNames } = ts.getParsedCommandLineOfConfigFile(
  "tsconfig.json",
  // The next check looks only at what has changed since, and at what uses it.
  { noEmit: true, incremental: true, tsBuildInfoFile: `build/types${moduleSuffixes[0]}.json` },
  { ...ts.sys, onUnRecoverableConfigFileDiagnostic: console.error },
);
const host = ts.createIncrementalCompilerHost(options);
host.resolveModuleNameLiterals = (literals, importer, redirect, given, file) =>
  literals.map((literal) => {
    const own = importer.includes("/node_modules/") ? given : { ...given, moduleSuffixes };
    const mode = ts.getModeForUsageLocation(file, literal, given);
    return ts.resolveModuleName(literal.text, importer, own, host, undefined, redirect, mode);
  });
const program = ts.createIncrementalProgram({ rootNames: fileNames, options, host });
const faults = [
  ...program.getOptionsDiagnostics(),
  ...program.getSyntacticDiagnostics(),
  ...program.getGlobalDiagnostics(),
  ...program.getSemanticDiagnostics(),
];
program.emit();
console.error(ts.formatDiagnosticsWithColorAndContext(faults, host));
process.exitCode = faults.length > 0 ? 1 : 0;
