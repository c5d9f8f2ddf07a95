#!/usr/bin/env bash
# Builds everything and runs all tests; the last line sums them up. Arguments go to 'dotnet test' (--filter Name).
# For release, since painting the art is slow otherwise. FAILED counts what went wrong before.
set -uo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")"
log=$(mktemp)
trap 'rm -f "$log"' EXIT
export SDL_VIDEODRIVER=${SDL_VIDEODRIVER:-offscreen}
dotnet test Zor.slnx -c Release --nologo -v quiet --logger "console;verbosity=minimal" "$@" 2>&1 | tee "$log"
code=${PIPESTATUS[0]}
awk -v f="${FAILED:=0}" '/Failed: +[0-9]+, Passed: +[0-9]+/ {
       match($0, /Failed: +[0-9]+/); f += substr($0, RSTART + 7, RLENGTH - 7)
       match($0, /Passed: +[0-9]+/); p += substr($0, RSTART + 7, RLENGTH - 7)
     }
     END { printf "%d passed, %d failed\n", p, f }' "$log"
exit $((code | FAILED))
