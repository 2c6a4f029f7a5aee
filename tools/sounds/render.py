#!/usr/bin/env python3
"""Renders the recipes of content/sounds to WAV files and measures them; the README there describes them.

  render.py                          everything into ./wav (not kept with the recipes)
  render.py -o DIR door chest-gold   only these, by file name
  render.py --quiet                  only what breaks a rule
"""
import argparse
import array
import json
import math
import multiprocessing
import operator
import pathlib
import re
import sys
import wave as wavefile
from itertools import accumulate, chain, repeat

HERE = pathlib.Path(__file__).resolve().parents[2] / "content" / "sounds"
RATE = 44100
BLOCK = 32          # paths are read once in so many samples
TAU = 2 * math.pi
SILENT = 0.001      # -60 dB


# ---------------------------------------------------------------- values

def decibels(db):
    return 10 ** (db / 20)


def note_number(name):
    """C4 = 60; sharps # and flats b."""
    letter, sign, octave = re.fullmatch(r"([A-G])([#b]?)(-?\d)", name).groups()
    return "C D EF G A B".index(letter) + {"#": 1, "b": -1, "": 0}[sign] + 12 * (int(octave) + 1)


def hertz(pitch):
    return 440 * 2 ** ((note_number(pitch) - 69) / 12) if isinstance(pitch, str) else pitch


def read_path(path, blocks, glide=False):
    """The value of a path at the start of each block; glide: even steps for the ear instead of straight lines."""
    if not isinstance(path, list):
        return [hertz(path)] * blocks
    points = [(t, hertz(v)) for t, v in path]
    values, i = [], 0
    for block in range(blocks):
        t = block * BLOCK / RATE
        while i < len(points) and points[i][0] <= t:
            i += 1
        if i == 0 or i == len(points):
            values.append(points[min(i, len(points) - 1)][1])
            continue
        (t0, v0), (t1, v1) = points[i - 1], points[i]
        x = (t - t0) / (t1 - t0)
        values.append(v0 * (v1 / v0) ** x if glide else v0 + (v1 - v0) * x)
    return values


def seed_of(text):
    seed = 2166136261
    for byte in text.encode():
        seed = (seed ^ byte) * 16777619 & 0xFFFFFFFF
    return seed


def random_numbers(seed, count):
    """Numbers from -1 to 1, the same on every machine."""
    states = accumulate(repeat(0, count), lambda s, _: (s * 1664525 + 1013904223) & 0xFFFFFFFF, initial=seed)
    next(states)
    return [s / 2147483648 - 1 for s in states]


# ---------------------------------------------------------------- sources

def blep(p, step):
    """Rounds the jump of a saw or square wave off, so that it does not ring in wrong pitches."""
    if p < step:
        p /= step
        return p + p - p * p - 1
    if p > 1 - step:
        p = (p - 1) / step
        return p * p + p + p + 1
    return 0


def saw(steps):
    p, out = 0.5, []
    for step in steps:
        out.append(p + p - 1 - blep(p, step))
        p = (p + step) % 1
    return out


def square(steps, duties):
    p, out = 0.0, []
    for step, duty in zip(steps, duties):
        out.append((1 if p < duty else -1) + blep(p, step) - blep((p - duty) % 1, step) - (duty + duty - 1))
        p = (p + step) % 1
    return out


def pink(white):
    a = b = c = 0.0
    out = []
    for w in white:
        a = 0.99765 * a + 0.0990460 * w
        b = 0.96300 * b + 0.2965164 * w
        c = 0.57000 * c + 1.0526913 * w
        out.append((a + b + c + 0.1848 * w) * 0.3)
    return out


def crackle(white, steps):
    """Single clicks at random times, as many a second as the pitch says."""
    return [w if (w * 4096) % 1 < step else 0.0 for w, step in zip(white, steps)]


def pluck(frequency, samples, ring, damp, seed):
    """A string: a burst of noise runs round a delay line and loses its brightness on the way."""
    period = RATE / frequency
    size = int(period - damp - 0.1)
    rest = period - damp - size
    allpass = (1 - rest) / (1 + rest)
    loss = 10 ** (-3 * period / (RATE * ring))
    line = random_numbers(seed, size)
    mean = sum(line) / size
    line = [x - mean for x in line]
    last = low_before = tuned = 0.0
    i, out = 0, []
    for _ in range(samples):
        x = line[i]
        low = x + damp * (last - x)
        last = x
        tuned = allpass * (low - tuned) + low_before
        low_before = low
        line[i] = tuned * loss
        out.append(x)
        i = i + 1 if i + 1 < size else 0
    return out


def source(layer, samples, semitones, seed):
    kind = layer.get("wave", "sine")
    if kind in ("noise", "pink"):
        white = random_numbers(seed, samples)
        return white if kind == "noise" else pink(white)
    blocks = samples // BLOCK + 1
    factor = 2 ** ((semitones + layer.get("shift", 0)) / 12)
    pitches = [f * factor for f in read_path(layer.get("pitch", "C4"), blocks, glide=True)]
    if kind == "pluck":
        return pluck(pitches[0], samples, layer.get("ring", 1), layer.get("damp", 0.5), seed)
    if vibrato := layer.get("vibrato"):
        rate, depth, delay = vibrato["rate"], vibrato["depth"], vibrato.get("delay", 0)
        for i in range(blocks):
            t = i * BLOCK / RATE
            swell = min(1, t / delay) if delay else 1
            pitches[i] *= 2 ** (swell * depth * math.sin(TAU * rate * t) / 12)
    steps = [min(f / RATE, 0.45) for f in pitches for _ in range(BLOCK)][:samples]
    if kind == "crackle":
        return crackle(random_numbers(seed, samples), steps)
    if kind == "saw":
        return saw(steps)
    if kind == "square":
        return square(steps, (d for d in read_path(layer.get("duty", 0.5), blocks) for _ in range(BLOCK)))
    phases = accumulate(steps, initial=0.0)
    if kind == "sine":
        return [math.sin(TAU * p) for p, _ in zip(phases, steps)]
    if kind == "triangle":
        return [1 - 4 * abs((p + 0.25) % 1 - 0.5) for p, _ in zip(phases, steps)]
    if kind == "fm":
        ratio = layer.get("ratio", 1)
        index = (x for x in read_path(layer.get("index", 1), blocks) for _ in range(BLOCK))
        return [math.sin(TAU * p + i * math.sin(TAU * ratio * p)) for p, i, _ in zip(phases, index, steps)]
    raise ValueError(f"unknown wave {kind}")


# ---------------------------------------------------------------- shaping

def drive(x, amount):
    scale = 1 / math.tanh(amount)
    return [math.tanh(amount * v) * scale for v in x]


def crush(x, bits, rate):
    """Fewer steps of loudness (bits), fewer samples a second (rate)."""
    levels = 2 ** (bits - 1)
    held, clock, out = 0.0, 1.0, []
    for v in x:
        if clock >= 1:
            clock -= 1
            held = math.floor(v * levels + 0.5) / levels
        clock += rate / RATE
        out.append(held)
    return out


def filtered(x, setting, semitones=0, shift=0):
    kind, q = setting["type"], setting.get("q", 0.7)
    factor = 2 ** ((setting.get("follow", 0) * semitones + shift) / 12)
    k, s1, s2, out = 1 / q, 0.0, 0.0, []
    add = out.append
    for i, frequency in enumerate(read_path(setting["freq"], len(x) // BLOCK + 1, glide=True)):
        g = math.tan(math.pi * min(max(frequency * factor, 20), 18000) / RATE)
        a1 = 1 / (1 + g * (g + k))
        a2 = g * a1
        a3 = g * a2
        for v in x[i * BLOCK:(i + 1) * BLOCK]:
            v3 = v - s2
            band = a1 * s1 + a2 * v3
            low = s2 + a2 * s1 + a3 * v3
            s1 = band + band - s1
            s2 = low + low - s2
            add(low if kind == "low" else k * band if kind == "band" else v - k * band - low)
    return out


def filters(x, setting, semitones=0, shift=0):
    for one in setting if isinstance(setting, list) else [setting] if setting else []:
        x = filtered(x, one, semitones, shift)
    return x


def fall(count):
    """From 1 to 0, fast at first."""
    end = math.exp(-5)
    return [(math.exp(-5 * i / count) - end) / (1 - end) for i in range(count)]


def envelope(layer, gate):
    """Attack, hold, decay, sustain until the gate ends, release. Effects have no gate: None."""
    attack, hold, decay, release = (
        round(layer.get(key, default) * RATE)
        for key, default in (("attack", 0.002), ("hold", 0), ("decay", 0.1), ("release", 0.05)))
    sustain = layer.get("sustain", 0)
    levels = [i / attack for i in range(attack)]
    levels += repeat(1.0, hold)
    levels += [sustain + (1 - sustain) * x for x in fall(decay)]
    if gate is not None:
        gate = max(round(gate * RATE), 1)
        if sustain and gate > len(levels):
            levels += repeat(sustain, gate - len(levels))
        del levels[gate:]
        if not sustain and gate > len(levels):
            return levels
    level = levels[-1] if levels else 0
    if sustain or gate is not None:
        levels += [level * x for x in fall(release)]
    return levels


def strike(layer, semitones, shift, gate, seed):
    """One stroke of one layer. semitones: the note that is played; shift: the variation, which moves filters too."""
    levels = envelope(layer, gate)
    x = source(layer, len(levels), semitones + shift, seed)
    if "drive" in layer:
        x = drive(x, layer["drive"])
    if "crush" in layer:
        x = crush(x, layer["crush"].get("bits", 16), layer["crush"].get("rate", RATE))
    x = filters(x, layer.get("filter"), semitones, shift)
    if tremolo := layer.get("tremolo"):
        step, depth = TAU * tremolo["rate"] / RATE, tremolo["depth"] / 2
        levels = [v * (1 - depth + depth * math.cos(step * i)) for i, v in enumerate(levels)]
    return list(map(operator.mul, x, levels))


def mix(buffer, x, start):
    if len(buffer) < start + len(x):
        buffer.extend(repeat(0.0, start + len(x) - len(buffer)))
    end = start + len(x)
    buffer[start:end] = array.array("d", map(operator.add, buffer[start:end], x))


def scaled(x, factor):
    return array.array("d", [v * factor for v in x])


# ---------------------------------------------------------------- echo and room

def echo(x, seconds, feedback, gain):
    """Repeats until they are 60 dB down."""
    size = round(seconds * RATE)
    tail = size * (1 + math.ceil(-3 / math.log10(max(feedback, 0.001))))
    wet = array.array("d", bytes(8 * size)) + x + array.array("d", bytes(8 * tail))
    for i in range(size, len(wet), size):
        wet[i:i + size] = array.array("d", [a + feedback * b for a, b in zip(wet[i:i + size], wet[i - size:i])])
    wet = scaled(wet, decibels(gain))
    mix(wet, x, 0)
    return wet


COMBS = (0.0253, 0.0269, 0.0290, 0.0307, 0.0322, 0.0338, 0.0353, 0.0367)
ALLPASSES = (0.0126, 0.0100, 0.0077, 0.0051)


def room(x, length, size, late=0.0):
    """Only the room's answer: eight echoes side by side, blurred by four all-passes."""
    x = array.array("d", filtered(x, {"type": "low", "freq": 4500})) + array.array("d", bytes(8 * round(length * RATE)))
    total = array.array("d", bytes(8 * len(x)))
    for seconds in COMBS:
        n = round((seconds * size + late) * RATE)
        loss = 10 ** (-3 * n / (RATE * length))
        y = array.array("d", bytes(8 * n)) + x[:-n]
        for i in range(n, len(y), n):
            y[i:i + n] = array.array("d", [a + loss * b for a, b in zip(y[i:i + n], y[i - n:i])])
        total = array.array("d", map(operator.add, total, y))
    for seconds in ALLPASSES:
        n = round((seconds * size + late) * RATE)
        y = array.array("d", [-0.5 * a for a in total])
        for i in range(n, len(y), n):
            y[i:i + n] = array.array("d", [c + a + 0.5 * b for c, a, b in
                                           zip(y[i:i + n], total[i - n:i], y[i - n:i])])
        total = y
    return scaled(total, 0.25)


# ---------------------------------------------------------------- recipes

def render_recipe(recipe, name, take=0, semitones=0, gate=None):
    """One take of an effect, or one note of an instrument (semitones above C4, gate = length of the note)."""
    vary = recipe.get("vary", {})
    luck = random_numbers(seed_of(f"{name}:{take}"), 2 + 64) if take else [0.0] * 66
    shift = luck[0] * vary.get("pitch", 0)
    if series := recipe.get("series"):
        semitones += series[take]
    out = array.array("d")
    for i, layer in enumerate(recipe["layers"]):
        times = layer.get("at", 0)
        times = times if isinstance(times, list) else [times]
        steps = layer.get("steps", [0])
        for j, at in enumerate(times):
            if j:
                at += luck[2 + (i * 7 + j) % 64] * vary.get("time", 0)
            note = semitones + steps[min(j, len(steps) - 1)]
            x = strike(layer, note, shift, gate, seed_of(f"{name}:{take}:{i}:{j}"))
            gain = layer.get("gain", 0) + j * layer.get("fade", 0)
            mix(out, scaled(x, decibels(gain)), round(max(at, 0) * RATE))
    if "drive" in recipe:
        out = array.array("d", drive(out, recipe["drive"]))
    if "filter" in recipe:
        out = array.array("d", filters(out, recipe["filter"]))
    if e := recipe.get("echo"):
        out = echo(out, e["time"], e.get("feedback", 0.3), e.get("gain", -9))
    if r := recipe.get("room"):
        mix(out, scaled(room(out, r.get("length", 0.4), r.get("size", 1)), decibels(r.get("gain", -12))), 0)
    out = scaled(out, decibels(recipe.get("gain", 0) + luck[1] * vary.get("gain", 0)))
    return fold(out, round(recipe["loop"] * RATE)) if "loop" in recipe else out if gate is not None else trimmed(out)


def fold(x, length):
    """What rings on past the end of a loop sounds at its start."""
    out = array.array("d", bytes(8 * length))
    for i in range(0, len(x), length):
        mix(out, x[i:i + length], 0)
    return out


def trimmed(x):
    """Ends where it falls below -60 dB for good, with 5 ms of fade."""
    end = next((i for i in range(len(x), 0, -1) if abs(x[i - 1]) > SILENT), 0)
    x = x[:end]
    fade = min(end, round(0.005 * RATE))
    for i in range(fade):
        x[end - 1 - i] *= i / fade
    return x


# ---------------------------------------------------------------- tunes

TOKEN = re.compile(r"([^:!?]+)(?::(\d+))?([!?]?)")


def read_pattern(text):
    """(steps from the start, steps long, names, gain) of every note, and the steps of the whole pattern."""
    notes, position = [], 0
    for token in text.replace("|", " ").split():
        match = TOKEN.fullmatch(token)
        if not match:
            raise ValueError(f"cannot read {token!r}")
        what, length, accent = match.groups()
        length = int(length or 1)
        if what != ".":
            notes.append((position, length, what.split("+"), {"!": 3, "?": -5, "": 0}[accent]))
        position += length
    return notes, position


def swung(beat, swing):
    whole, part = divmod(beat, 1)
    middle = 0.5 + swing
    return whole + (part * middle / 0.5 if part < 0.5 else middle + (part - 0.5) * (1 - middle) / 0.5)


def notes_of(tune):
    """(track, start in beats, length in beats, name, place in the chord, gain in dB) of every note, and the beats of the tune."""
    patterns = {name: read_pattern(text) for name, text in tune["patterns"].items()}
    notes, start, bar, pulse = [], 0, tune.get("beats", 4), tune.get("pulse", 1.5)
    for section in tune["order"]:
        beats = section["bars"] * bar
        for name in [key for key in section if key != "bars"]:
            steps = tune["tracks"][name].get("steps", 4)
            position = 0
            while position < beats * steps:
                for word in section[name].split():
                    pattern, _, times = word.partition("*")
                    for _ in range(int(times or 1)):
                        found, length = patterns[pattern]
                        for at, long, pitches, gain in found:
                            at += position
                            gain += pulse if at % (bar * steps) == 0 else -pulse if at % steps else 0
                            notes += [(name, start + at / steps, long / steps, pitch, i, gain) for i, pitch in enumerate(pitches)]
                        position += length
            if position != beats * steps:
                raise ValueError(f"{name}: {section[name]!r} does not fill {section['bars']} bars")
        start += beats
    return notes, start


def load(folder, name):
    return json.loads((HERE / folder / f"{name}.json").read_text())


def render_tune(tune, name):
    """A stereo pair for each layer of the tune."""
    second, swing, loop = 60 / tune["tempo"], tune.get("swing", 0), tune.get("loop", True)
    notes, beats = notes_of(tune)
    end = round(beats * second * RATE)
    instruments, strokes = {}, {}
    layers = {t.get("layer", "calm"): [array.array("d", bytes(8 * end)) for _ in range(3)] for t in tune["tracks"].values()}
    for track, start, length, pitch, place, accent in notes:
        setting = tune["tracks"][track]
        at = swung(start, swing)
        gate = round((swung(start + length, swing) - at) * second * setting.get("gate", 0.9), 3)
        key = track, pitch, gate, accent
        if key not in strokes:
            kit = setting["instrument"]
            instrument, pitch = (kit[pitch], "C4") if isinstance(kit, dict) else (kit, pitch)
            if instrument not in instruments:
                instruments[instrument] = load("instruments", instrument)
            x = render_recipe(instruments[instrument], instrument, 0, note_number(pitch) - 60 + setting.get("shift", 0), gate)
            if e := setting.get("echo"):
                x = echo(x, e["beats"] * second, e.get("feedback", 0.3), e.get("gain", -9))
            gain = decibels(setting.get("gain", 0) + accent)
            angle = (setting.get("pan", 0) + 1) * math.pi / 4
            send = decibels(setting["room"]) if "room" in setting else 0
            strokes[key] = [scaled(x, gain * part) if part else None for part in (math.cos(angle), math.sin(angle), send)]
        for side, x in zip(layers[setting.get("layer", "calm")], strokes[key]):
            if x:
                mix(side, x, round((at * second + place * setting.get("strum", 0)) * RATE))
    hall = tune.get("room", {})
    return {layer: finished(sides, hall, tune.get("gain", 0), end if loop else None) for layer, sides in layers.items()}


def finished(sides, hall, gain, loop):
    """Adds the room, a little later on the right than on the left, and closes the loop."""
    *sides, send = sides
    for side, late in zip(sides, (0.0, 0.0007)):
        mix(side, room(send, hall.get("length", 1.2), hall.get("size", 1.3), late), 0)
    sides = [scaled(side, decibels(gain)) for side in sides]
    if loop:
        return [fold(side, loop) for side in sides]
    size = max(len(trimmed(side[:])) for side in sides)
    return [trimmed(side[:size]) + array.array("d", bytes(8 * (size - len(trimmed(side[:size]))))) for side in sides]


# ---------------------------------------------------------------- measures

def weighted(x):
    """Roughly what the ear makes of it: less bass, a little more treble."""
    bright = filtered(x, {"type": "high", "freq": 1700})
    return filtered([a + 0.58 * b for a, b in zip(x, bright)], {"type": "high", "freq": 60, "q": 0.5})


def to_db(power):
    return 10 * math.log10(power) if power > 1e-12 else -120.0


def brightness(x):
    """The middle frequency of the energy, from how fast the samples change."""
    energy = sum(v * v for v in x)
    change = sum((b - a) ** 2 for a, b in zip(x, x[1:]))
    return RATE / math.pi * math.asin(min(1, math.sqrt(change / energy) / 2)) if energy > 1e-9 else 0


def measure(sides, loop, music):
    x = sides[0] if len(sides) == 1 else [(a + b) / 2 for a, b in zip(*sides)]
    size = len(x)
    result = {"length": size / RATE, "peak": to_db(max(max(map(abs, s)) for s in sides) ** 2)}
    power = [v * v for v in weighted(x)]
    if music:
        result["loudness"] = to_db(sum(power) / size)
    else:   # the loudest 0.2 s
        window = round(0.2 * RATE)
        sums = list(accumulate(chain(power, repeat(0.0, window)), initial=0.0))
        result["loudness"] = to_db(max(sums[i + window] - sums[i] for i in range(0, size, 200)) / window)
    parts = 5
    result["brightness"] = [round(brightness(x[i * size // parts:(i + 1) * size // parts])) for i in range(parts)]
    high = filtered(filtered(x, {"type": "high", "freq": 6000, "q": 0.54}), {"type": "high", "freq": 6000, "q": 1.3})
    result["above 6 kHz"] = to_db(sum(v * v for v in high) / max(sum(v * v for v in x), 1e-9))
    low = filtered(filtered([*x, *[0.0] * (RATE // 10)], {"type": "low", "freq": 35, "q": 0.54}), {"type": "low", "freq": 35, "q": 1.3})
    result["below 35 Hz"] = to_db(sum(v * v for v in low) / max(sum(v * v for v in x), 1e-9))
    result["silent end"] = 0 if loop else (size - next((i for i in range(size, 0, -1) if abs(x[i - 1]) > SILENT / 2), 0)) / RATE
    steps = [abs(b - a) for a, b in zip(x, x[1:])]
    result["start"], result["end"] = abs(x[0]), abs(x[-1])
    result["loop jump"] = abs(x[0] - x[-1]) / max(max(steps[:400]), max(steps[-400:]), 1e-6) if loop else 0
    return result


def faults(m, loop, music):
    found = []
    if m["peak"] > -0.5:
        found.append("clips")
    if m["above 6 kHz"] > -12:
        found.append("harsh")
    if m["below 35 Hz"] > -12:
        found.append("rumbles")
    if m["silent end"] > 0.06:
        found.append("silence at the end")
    if loop and m["loop jump"] > 1.5:
        found.append("click at the loop point")
    if not loop and (m["start"] > 0.03 or m["end"] > 0.003):
        found.append("click at start or end")
    if not music and m["length"] > 3.2:
        found.append("long")
    return found


def write(path, sides):
    samples = array.array("h", (max(-32767, min(32767, round(v * 32767))) for v in chain.from_iterable(zip(*sides))))
    with wavefile.open(str(path), "wb") as file:
        file.setparams((len(sides), 2, RATE, 0, "NONE", "not compressed"))
        file.writeframes(samples.tobytes())


def render_file(job):
    path, out = job
    recipe = json.loads(path.read_text())
    name, lines = path.stem, []
    if path.parent.name == "music":
        file = f"music-{name}"   # an effect may have the same name
        loop = recipe.get("loop", True)
        takes = render_tune(recipe, name)
        if len(takes) > 1:
            takes["all"] = [array.array("d", map(sum, zip(*same))) for same in zip(*takes.values())]
    else:
        file = name
        loop = "loop" in recipe
        count = len(recipe["series"]) if "series" in recipe else recipe.get("takes", 1)
        takes = {str(i + 1): [render_recipe(recipe, name, i)] for i in range(count)}
    for take, sides in takes.items():
        write(out / (f"{file}.wav" if len(takes) == 1 else f"{file}.{take}.wav"), sides)
        m = measure(sides, loop, len(sides) > 1)
        lines.append((name, take, m, faults(m, loop, len(sides) > 1)))
    return lines


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument("names", nargs="*")
    options.add_argument("-o", "--out", type=pathlib.Path, default=pathlib.Path("wav"))
    options.add_argument("--quiet", action="store_true")
    options = options.parse_args()
    options.out.mkdir(parents=True, exist_ok=True)
    files = sorted((HERE / "music").glob("*.json")) + sorted((HERE / "effects").glob("*.json"))
    if options.names:
        files = [f for f in files if f.stem in options.names]
    bad = 0
    print("name                     take      s   peak  loud  >6k  brightness over time        faults")
    with multiprocessing.Pool() as pool:
        for lines in pool.imap(render_file, [(f, options.out) for f in files]):
            for name, take, m, found in lines:
                bad += bool(found)
                if found or not options.quiet:
                    print(f"{name:24} {take:5} {m['length']:5.2f} {m['peak']:6.1f} {m['loudness']:5.1f} {m['above 6 kHz']:4.0f}  "
                          f"{' '.join(f'{b:5}' for b in m['brightness'])}  {', '.join(found)}", flush=True)
    return bad > 0


if __name__ == "__main__":
    sys.exit(main())
