#!/usr/bin/awk -f
# Tables and a picture of what players have noted: tools/economy calls it with a file for each.
FNR == 1 {
  name = FILENAME
  gsub(/.*\/|\.notes/, "", name)
  names[++players] = name
  dry = 0
  owned = 0
}
$1 == "level" {
  level = $2
  for (i = 3; i < NF; i += 2) noted[players, level, $i] = $(i + 1)
  if (level > last) last = level
  dry = noted[players, level, "pieces"] > owned ? 0 : dry + 1
  owned = possessed[players] = noted[players, level, "pieces"]
  if (owned > most) most = owned
  finished[players] = dry == 0 ? level : finished[players]
  if (dry > 3) waits[players] = waits[players] " " level
}
$1 == "evening" {
  evenings[players] = $2
  for (i = 3; i < NF; i += 2) evening[players, $2, $i] = $(i + 1)
}
$1 == "earned" && NF > 6 {
  what = $3
  for (i = 4; $i + 0 != $i; ++i) what = what " " $i
  sub(/:$/, "", what)
  taken[players, what] = $i
  if (!(what in sources)) order[++events] = what
  sources[what]
}
$1 == "coins" && $2 > 0 { income[players, $6 == "" ? "others" : $6] += $2; from[$6 == "" ? "others" : $6] }

function heading(text) { printf "\n%s\n", text }
function row(title, what, scale,    p, line) {
  for (p = 1; p <= players; ++p) line = line sprintf("%8s", noted[p, level, what])
  return line
}
function curve(what, top, height, peak, color, p,    x, y, points) {
  for (x = 1; x <= last; ++x)
    if ((p, x, what) in noted) points = points " " 60 + x * 21 "," top + height - height * noted[p, x, what] / peak
  print "<polyline fill=\"none\" stroke=\"" color "\" stroke-width=\"3\" points=\"" points "\"/>" > picture
}
function panel(title, what, top,    p, x, peak, height) {
  height = 240
  peak = 1
  for (p = 1; p <= players; ++p)
    for (x = 1; x <= last; ++x) if (noted[p, x, what] + 0 > peak) peak = noted[p, x, what]
  print "<text x=\"60\" y=\"" top - 12 "\" font-weight=\"bold\">" title ", up to " peak "</text>" > picture
  for (x = 0; x <= last; x += 5) {
    print "<path stroke=\"#ddd\" d=\"M" 60 + x * 21 " " top "v" height "\"/>" > picture
    print "<text x=\"" 54 + x * 21 "\" y=\"" top + height + 18 "\">" x "</text>" > picture
  }
  for (p = 1; p <= players; ++p) curve(what, top, height, peak, colors[p], p)
}

END {
  printf "level"
  split("tries minute coins gems pieces", columns, " ")
  for (c = 1; c <= 5; ++c) printf "  %-" (8 * players - 2) "s", columns[c]
  printf "\n     "
  for (c = 1; c <= 5; ++c) for (p = 1; p <= players; ++p) printf "%8s", names[p]
  print ""
  for (level = 1; level <= last; ++level) {
    printf "%5d", level
    for (c = 1; c <= 5; ++c) printf "%s", row("", columns[c])
    print ""
  }

  heading("furniture")
  for (p = 1; p <= players; ++p)
    printf "%-8s %d pieces, the last one at level %d; no new one within three wins at levels%s\n", names[p],
           possessed[p], finished[p], waits[p] == "" ? ": none" : waits[p]

  heading("coins, by where they have come from")
  for (source in from) {
    printf "%-24s", source
    for (p = 1; p <= players; ++p) printf "%8d", income[p, source]
    print ""
  }

  heading("chests and steps taken")
  for (e = 1; e <= events; ++e) {
    printf "%-24s", order[e]
    for (p = 1; p <= players; ++p) printf "%8d", taken[p, order[e]]
    print ""
  }

  heading("in the evening of each day: level, points of the pass, currency of the festival, points of the juice station, photos")
  for (day = 1; day <= 60; ++day) {
    line = ""
    for (p = 1; p <= players; ++p)
      line = line (day > evenings[p] ? sprintf("%28s", "") : sprintf("   %3d %5d %6d %5d %3d", evening[p, day, "level"],
             evening[p, day, "pass"], evening[p, day, "festival"], evening[p, day, "juice"], evening[p, day, "photos"]))
    if (line ~ /[0-9]/) printf "%3d%s\n", day, line
  }

  if (picture == "") exit
  split("#d33a3a #f09a1a #2f9a44", colors, " ")
  print "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"1380\" height=\"1280\" font-family=\"sans-serif\" font-size=\"15\">" > picture
  print "<rect width=\"1380\" height=\"1280\" fill=\"white\"/>" > picture
  for (p = 1; p <= players; ++p)
    print "<text x=\"" 900 + p * 100 "\" y=\"28\" fill=\"" colors[p] "\" font-weight=\"bold\">" names[p] "</text>" > picture
  panel("tries", "tries", 50)
  panel("coins held", "coins", 360)
  panel("pieces owned", "pieces", 670)
  panel("minutes played", "minute", 980)
  print "</svg>" > picture
}
