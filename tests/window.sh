#!/usr/bin/env bash
# Starts the game in a virtual display and fails unless its picture answers the mouse.
set -euo pipefail
cd "$(dirname "$0")/.."
dotnet build src/Game -v quiet -nologo
data=$(mktemp -d)
Xvfb :83 -screen 0 540x960x24 >/dev/null 2>&1 & server=$!
trap 'kill $server; rm -r "$data"' EXIT
export DISPLAY=:83
sleep 1
XDG_DATA_HOME=$data dotnet src/Game/bin/Debug/net10.0/Lumaret.dll & game=$!
sleep 5
xwd -silent -root > "$data/before"
xdotool mousemove 144 787 click 1
sleep 2
xwd -silent -root > "$data/after"
if cmp -s "$data/before" "$data/after"; then echo "the picture did not answer the mouse"; exit 1; fi
kill $game
wait $game
