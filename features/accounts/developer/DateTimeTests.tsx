import { useRef, useState } from "react";
import { View } from "react-native";
import Timer from "lucide-react-native/icons/timer";

import { Datadog } from "@tarvik/datadog/datadog";
import { formatNumber, useFormatDecimals } from "@tarvik/i18n/numberFormat";
import { SectionAccordion } from "@tarvik/rn-app/developer/SectionAccordion";
import { Button } from "@tarvik/rn-components/Button";
import { ChipGroup } from "@tarvik/rn-components/ChipGroup";
import { Paragraph2, Title6 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { DateTime } from "@tarvik/utils/dateTime";
import { sleep } from "@tarvik/utils/sleep";

const COUNTS = [1000, 5000, 10_000];
/** Time for the screen to show that a test is running, before the test's loop blocks it. */
const PAUSE_MS = 100;

const tests = {
  createTests: {
    title: "Create dates using DateTime.local()",
    prepare: () => () => DateTime.local(),
  },
  parseTests: {
    title: "Parse dates using DateTime.fromFormat()",
    prepare: () => () => DateTime.fromFormat("2022-01-01T00:00", "yyyy-MM-dd'T'HH:mm"),
  },
  formatTests: {
    title: "Format dates using toLocaleStringGlobal()",
    prepare() {
      const date = DateTime.local();
      return () => date.toLocaleStringGlobal({ dateStyle: "short", timeStyle: "short" });
    },
  },
  comparisonTests: {
    title: "Compare DateTimes (date1 < date2)",
    prepare() {
      const date = DateTime.local();
      const next = date.plus({ days: 1 });
      return () => date < next;
    },
  },
};

type TestName = keyof typeof tests;
const names = Object.keys(tests) as TestName[];

async function measureExecutionTime(work: () => unknown, iterations: number) {
  await sleep(PAUSE_MS);
  const start = performance.now();
  for (let count = 0; count < iterations; count += 1) work();
  return performance.now() - start;
}

/** Measures how fast this device handles dates. */
export function DateTimeTests() {
  return (
    <SectionAccordion title="DateTime tests" icon={<Timer />}>
      <Benchmark />
    </SectionAccordion>
  );
}

function Benchmark() {
  const [iterations, setIterations] = useState(COUNTS[0]!);
  const [isRunning, setIsRunning] = useState(false);
  const [results, setResults] = useState<Partial<Record<TestName, number>>>();
  /** The number was changed during a run, whose results are no longer wanted. */
  const isOutdated = useRef(false);
  const format = useFormatDecimals({ maxDecimalPlaces: 2 });

  const run = async () => {
    setIsRunning(true);
    isOutdated.current = false;
    const measured: Partial<Record<TestName, number>> = {};
    setResults(measured);
    try {
      for (const name of names) {
        measured[name] = await measureExecutionTime(tests[name].prepare(), iterations);
        if (isOutdated.current) return;
        setResults({ ...measured });
      }
      Datadog.logger.info("[DateTimeTests] results", { iterations, ...measured });
    } catch {
      setResults(undefined);
    } finally {
      setIsRunning(false);
    }
  };

  return (
    <>
      <Paragraph2>
        Checks how fast dates are on particular platforms, devices and toolkit versions.
      </Paragraph2>
      <Title6>Iterations</Title6>
      <Paragraph2>Number of iterations to run for each test</Paragraph2>
      <ChipGroup
        items={COUNTS.map((value) => ({ value, label: formatNumber(value) }))}
        values={[iterations]}
        onSelect={([chosen]) => {
          if (!chosen) return;
          isOutdated.current = true;
          setIterations(chosen);
          setResults(undefined);
        }}
      />
      {results && (
        <View style={tw`gap-1`}>
          <Title6>Results</Title6>
          <Paragraph2>Iterations: {formatNumber(iterations)}</Paragraph2>
          {names.map((name) => (
            <Paragraph2 key={name}>
              {tests[name].title}:{" "}
              {results[name] === undefined ? "Pending..." : `${format(results[name])}ms`}
            </Paragraph2>
          ))}
        </View>
      )}
      <Button loading={isRunning} onPress={() => (results ? setResults(undefined) : void run())}>
        {results && !isRunning ? "Clear results" : "Run tests"}
      </Button>
    </>
  );
}
