#!/usr/bin/env python3
"""Runs the tests that match a filter on all cores, a few to a process, and shows what the failed ones printed.

    tools/run_tests.py FILTER PROGRAM ...
"""
import os
import re
import select
import subprocess
import sys
import tempfile
import time
from concurrent.futures import ThreadPoolExecutor

FEWEST, MOST = 6, 12  # tests to a process: starting one costs a second, and a crash takes the rest of them along
CREW = int(os.environ.get("JOBS") or os.cpu_count() * 3 // 2)  # a test waits for its service and the disk a third of its time
PATIENCE = 600  # seconds without a word after which a batch counts as hanging, however long it takes as a whole
LINES_SHOWN = 80
CHECKER_FAILED = "LeakSanitizer has encountered a fatal error"  # by chance, now and then, whatever it searches


def tests_of(program, pattern):
    listed = subprocess.run([program, "--gtest_list_tests", "--gtest_filter=" + pattern],
                            stdout=subprocess.PIPE, text=True, check=True).stdout
    for line in listed.splitlines():
        name = line.split("#")[0].strip()
        if not line.startswith(" "):
            suite = name
        else:
            yield suite + name


def run(program, tests):
    """Returns the tests that failed. When the process itself ends badly, as by a leak, that is all of them."""
    output, good = listen_to(program, tests)
    if not good and CHECKER_FAILED in output:
        print("the search for leaks failed itself; once more:", tests[0], "and", len(tests) - 1, "others", flush=True)
        output, good = listen_to(program, tests)
    passed = set(re.findall(r"\[ +(?:OK|SKIPPED) \] (\S+)", output))
    if os.environ.get("VERBOSE"):
        print(output, flush=True)
    elif not good:
        print(what_went_wrong(output), flush=True)
    return [] if good else [test for test in tests if test not in passed] or tests


def listen_to(program, tests):
    """Returns what they print, and whether the process ended well. What a broken one leaves behind meets no other."""
    printed, hangs = [], False
    with tempfile.TemporaryDirectory(ignore_cleanup_errors=True) as folder:
        batch = subprocess.Popen([program, "--gtest_filter=" + ":".join(tests)], stdout=subprocess.PIPE,
                                 stderr=subprocess.STDOUT, env=os.environ | {"TMPDIR": folder})
        while not hangs:
            if not select.select([batch.stdout], [], [], PATIENCE)[0]:
                batch.kill()
                printed.append(b"\nnot a word for %d seconds\n" % PATIENCE)
                hangs = True
            elif piece := os.read(batch.stdout.fileno(), 1 << 16):
                printed.append(piece)
            else:
                break
        return b"".join(printed).decode(errors="replace"), batch.wait() == 0 and not hangs


def what_went_wrong(output):
    shown = []
    for part in re.split(r"(?=\[ RUN      \])|(?=={20,}\n)", output)[1:] or [output]:
        lines = part.splitlines()
        if "[       OK ]" in part or "[  SKIPPED ]" in part:
            continue
        if len(lines) > LINES_SHOWN:
            lines = lines[:LINES_SHOWN - 20] + ["... (VERBOSE=1 shows all)"] + lines[-20:]
        shown += lines
    return "\n".join(shown) or output


def main(pattern, *programs):
    began, batches = time.time(), []
    for program in programs:
        tests = list(tests_of(program, pattern))
        size = max(FEWEST, min(MOST, len(tests) // CREW))
        batches += [(program, tests[at:at + size]) for at in range(0, len(tests), size)]
    count = sum(len(tests) for _, tests in batches)
    if count == 0:
        sys.exit("no test matches")
    batches.reverse()  # the long roads of app/trial are listed last, and would end long after all others
    with ThreadPoolExecutor(CREW) as crew:
        failed = [test for tests in crew.map(lambda batch: run(*batch), batches) for test in tests]
    for test in failed:
        print("FAILED", test)
    print("the tests took %.0f s" % (time.time() - began))
    print("%d passed, %d failed" % (count - len(failed), len(failed)))
    sys.exit(1 if failed else 0)


if __name__ == "__main__":
    main(*sys.argv[1:])
