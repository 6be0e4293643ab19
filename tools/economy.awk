#!/usr/bin/awk -f
# Tables and a picture of what players have noted: tools/economy calls it with a file for each.

# ---- what they have noted ----
FNR == 1 {
  name = FILENAME
  gsub(/.*\/|\.notes/, "", name)
  names[++players] = name
  dry = owned = 0
}
$1 == "level" {
  level = $2
  for (i = 3; i < NF; i += 2) noted[players, level, $i] = $(i + 1)
  if (level > last) last = level
  dry = noted[players, level, "pieces"] > owned ? 0 : dry + 1
  owned = possessed[players] = noted[players, level, "pieces"]
  if (dry == 0) finished[players] = level
  if (dry > 3) waits[players] = waits[players] " " level
}
$1 == "leaves" && $3 == "nothing" && !((players, $2) in idle) {
  idle[players, $2]
  idles[players] = idles[players] " " $2
}
$1 == "event" {
  run = $3 " " $4
  if (!(run in begun)) {
    begun[run] = $2
    runs[$3] = runs[$3] " " $4
    if (!seen[$3]++) kinds[++kindCount] = $3
  }
  if ($2 < begun[run]) begun[run] = $2
  if ($2 > ended[run]) ended[run] = $2
  if ($2 > days) days = $2
  if (!((players, run) in firstDay)) firstDay[players, run] = $2
  if ($5 == "daily") isDaily[run]
  ++daysOf[players, run]
  reached[players, run] = $6 + ($5 == "daily" ? reached[players, run] : 0)
  needed[players, run] = $7 + ($5 == "daily" ? needed[players, run] : 0)
  if ($5 != "daily" && $7 > 0 && $6 >= $7 && !((players, run) in full)) full[players, run] = daysOf[players, run]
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

# ---- tables ----
function heading(text,    p, line) {
  for (p = 1; p <= players; ++p) line = line sprintf("%18s", names[p])
  printf "\n%-34s%s\n", text, line
}
function printLevels(    c, p, level, line) {
  split("tries minute coins gems pieces", columns, " ")
  line = "     "
  for (c = 1; c <= 5; ++c) line = line sprintf("  |%" 8 * players - 1 "s", columns[c])
  print line
  line = "level"
  for (c = 1; c <= 5; ++c) {
    line = line "  |"
    for (p = 1; p <= players; ++p) line = line sprintf("%" (p == 1 ? 7 : 8) "s", names[p])
  }
  print line
  for (level = 1; level <= last; ++level) {
    line = sprintf("%5d", level)
    for (c = 1; c <= 5; ++c) {
      line = line "  |"
      for (p = 1; p <= players; ++p) line = line sprintf("%" (p == 1 ? 7 : 8) "s", noted[p, level, columns[c]])
    }
    print line
  }
}
function printFurniture(    p) {
  print "\nfurniture"
  for (p = 1; p <= players; ++p)
    printf "%-8s %d pieces, the last one at level %d; no new one within three wins at levels%s\n", names[p],
           possessed[p], finished[p], waits[p] == "" ? ": none" : waits[p]
  for (p = 1; p <= players; ++p)
    printf "%-8s leaves for these levels with all rooms that are open furnished%s\n", names[p],
           idles[p] == "" ? ": none" : idles[p]
}
function printCoins(    source, p, line) {
  heading("coins, by where they have come from")
  for (source in from) {
    line = sprintf("%-34s", source)
    for (p = 1; p <= players; ++p) line = line sprintf("%18d", income[p, source])
    print line
  }
}
function printChests(    e, p, line) {
  heading("chests and steps taken")
  for (e = 1; e <= events; ++e) {
    line = sprintf("%-34s", order[e])
    for (p = 1; p <= players; ++p) line = line sprintf("%18d", taken[p, order[e]])
    print line
  }
}

# ---- events ----
# Newcomers' runs begin when they reach a level, each on a day of his own: they belong into one line.
function isSame(a, b,    p) {
  if (begun[a] > ended[b] || begun[b] > ended[a]) return 0
  for (p = 1; p <= players; ++p) if (daysOf[p, a] && daysOf[p, b]) return 0
  return 1
}
function join(into, run,    p) {
  for (p = 1; p <= players; ++p) {
    if (!daysOf[p, run]) continue
    daysOf[p, into] = daysOf[p, run]
    firstDay[p, into] = firstDay[p, run]
    reached[p, into] = reached[p, run]
    needed[p, into] = needed[p, run]
    if ((p, run) in full) full[p, into] = full[p, run]
  }
  if (begun[run] < begun[into]) begun[into] = begun[run]
  if (ended[run] > ended[into]) ended[into] = ended[run]
}
function insertByDay(run, first,    i) {
  for (i = ++lines; i > first && begun[shown[i - 1]] > begun[run]; --i) shown[i] = shown[i - 1]
  shown[i] = run
}
function listRuns(    k, r, i, count, periods, run, first) {
  for (k = 1; k <= kindCount; ++k) {
    count = split(runs[kinds[k]], periods, " ")
    first = lines + 1
    for (r = 1; r <= count; ++r) {
      run = kinds[k] " " periods[r]
      for (i = first; i <= lines && !isSame(shown[i], run); ++i);
      if (i <= lines) join(shown[i], run)
      else insertByDay(run, first)
    }
  }
}
function nameOf(run) {
  sub(/ .*/, "", run)
  gsub(/_/, " ", run)
  return run
}
# "all by day 3", "58 %"
function outcome(p, run) {
  if (!daysOf[p, run] || reached[p, run] < 0) return "-"  # he has no place yet
  if ((p, run) in full) return "all by day " firstDay[p, run] + full[p, run] - 1
  if (!needed[p, run]) return reached[p, run] ""
  return sprintf("%d %%", 100 * reached[p, run] / needed[p, run])
}
function printEvents(    i, p, line) {
  heading("events: what he has at the end")
  for (i = 1; i <= lines; ++i) {
    line = sprintf("%-20sdays %2d to %2d ", nameOf(shown[i]), begun[shown[i]], ended[shown[i]])
    for (p = 1; p <= players; ++p) line = line sprintf("%18s", outcome(p, shown[i]))
    print line
  }
}

# ---- the picture ----
function draw(text) { print text > picture }
function write(x, y, text, style) { draw("<text x=\"" x "\" y=\"" y "\" " style ">" text "</text>") }
# An even multiple of a power of ten that is not below this one.
function roundUp(number,    step, steps) {
  for (step = 1; step * 10 < number; step *= 10);
  steps = int((number + step - 1) / step)
  return (steps + steps % 2) * step
}
function panel(title, what, top,    p, x, peak, height, left, wide, points, line) {
  height = 200
  left = 70
  wide = 1250 / last
  for (p = 1; p <= players; ++p)
    for (x = 1; x <= last; ++x) if (noted[p, x, what] + 0 > peak) peak = noted[p, x, what]
  peak = roundUp(peak)
  write(left, top - 12, title, "font-weight=\"bold\"")
  for (line = 0; line <= 2; ++line) {
    draw("<path stroke=\"#ddd\" d=\"M" left " " top + height * line / 2 "h1250\"/>")
    write(left - 8, top + height * line / 2 + 5, peak * (2 - line) / 2, "text-anchor=\"end\" fill=\"#777\"")
  }
  for (x = 5; x <= last; x += 5) {
    draw("<path stroke=\"#eee\" d=\"M" left + x * wide " " top "v" height "\"/>")
    write(left + x * wide, top + height + 18, x, "text-anchor=\"middle\" fill=\"#777\"")
  }
  for (p = 1; p <= players; ++p) {
    points = ""
    for (x = 1; x <= last; ++x)
      if ((p, x, what) in noted) points = points " " left + x * wide "," top + height * (1 - noted[p, x, what] / peak)
    draw("<polyline fill=\"none\" stroke=\"" colors[p] "\" stroke-width=\"2.5\" stroke-linejoin=\"round\" points=\"" points "\"/>")
  }
}
# Grey is when it runs. A line ends on the day on which he has all of it, or tells how far he has come.
function calendar(top,    i, p, run, x, y, wide, left, reach) {
  left = 220
  wide = 1000 / days
  write(70, top - 12, "events by days: a line ends when he has all of it, or tells how far he comes", "font-weight=\"bold\"")
  for (i = 1; i <= drawn; ++i) {
    run = toDraw[i]
    y = top + (i - 1) * 38
    write(left - 12, y + 20, nameOf(run), "text-anchor=\"end\"")
    draw("<rect x=\"" left + (begun[run] - 1) * wide "\" y=\"" y "\" width=\"" (ended[run] - begun[run] + 1) * wide "\" height=\"32\" fill=\"#eee\"/>")
    for (p = 1; p <= players; ++p) {
      if (!daysOf[p, run]) continue
      reach = ((p, run) in full ? full[p, run] : daysOf[p, run]) * wide
      x = left + (firstDay[p, run] - 1) * wide
      draw("<path stroke=\"" colors[p] "\" stroke-width=\"" ((p, run) in full ? 6 : 2) "\" d=\"M" x " " y + 10 * p - 4 "h" reach "\"/>")
      if (!((p, run) in full)) write(x + reach + 4, y + 10 * p, outcome(p, run), "font-size=\"11\" fill=\"" colors[p] "\"")
    }
  }
  for (x = 1; x <= days; x += days > 14 ? 7 : 1)
    write(left + (x - 1) * wide, top + drawn * 38 + 14, "day " x, "fill=\"#777\"")
}
function drawAll(    i, p, height) {
  for (i = 1; i <= lines; ++i) if (needed[1, shown[i]] || needed[players, shown[i]]) toDraw[++drawn] = shown[i]
  height = 1060 + (drawn ? 70 + drawn * 38 : 0)
  split("#d33a3a #f09a1a #2f9a44", colors, " ")
  draw("<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"1380\" height=\"" height "\" font-family=\"sans-serif\" font-size=\"15\">")
  draw("<rect width=\"1380\" height=\"" height "\" fill=\"white\"/>")
  for (p = 1; p <= players; ++p) {
    draw("<path stroke-width=\"6\" stroke=\"" colors[p] "\" d=\"M" 920 + p * 100 " 23h20\"/>")
    write(946 + p * 100, 28, names[p], "")
  }
  panel("tries until the level is won", "tries", 50)
  panel("coins held after the level", "coins", 310)
  panel("pieces of furniture", "pieces", 570)
  panel("minutes played", "minute", 830)
  if (drawn) calendar(1100)
  draw("</svg>")
}

END {
  printLevels()
  printFurniture()
  printCoins()
  printChests()
  listRuns()
  printEvents()
  if (picture != "") drawAll()
}
