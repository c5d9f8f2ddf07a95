#!/usr/bin/env bash
# Builds everything and runs all tests; the last line sums them up. Arguments go to 'dotnet test' (--filter Name).
# For release, since painting the art is slow otherwise. FAILED counts what went wrong before.
set -uo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")"
log=$(mktemp)
trap 'rm -f "$log"' EXIT
export SDL_VIDEODRIVER=${SDL_VIDEODRIVER:-offscreen}
export DOTNET_CLI_UI_LANGUAGE=en # Its words are read below.
# Testing alone would leave out gallery and benchmarks. A test that hangs is named and ends its process.
{ dotnet build Zor.slnx -c Release --nologo -v quiet -clp:NoSummary &&
  dotnet test Zor.slnx --no-build -c Release --nologo -v quiet --logger "console;verbosity=minimal" \
    --blame-hang-timeout 20m --blame-hang-dump-type none "$@"; } 2>&1 | tee "$log"
code=${PIPESTATUS[0]}
# A build that fails and a process that dies count as one, since no test tells of them.
awk -v before="${FAILED:=0}" -v code="$code" '/Failed: +[0-9]+, Passed: +[0-9]+/ {
       match($0, /Failed: +[0-9]+/); f += substr($0, RSTART + 7, RLENGTH - 7)
       match($0, /Passed: +[0-9]+/); p += substr($0, RSTART + 7, RLENGTH - 7)
     }
     END { printf "%d passed, %d failed\n", p, before + (f ? f : code != 0) }' "$log"
exit $((code | FAILED))
