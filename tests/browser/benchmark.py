#!/usr/bin/env python3
"""benchmark.py SITE TESTED GAME: what the game needs in Chromium and on the desktop, side by side. TESTED is the page
with the code that tests use.

The time of a frame is that of a processor core for all that the browser does for a new picture: the game, its
painting, and showing it. Both sides are measured in turn and in milliseconds of an ordinary core
(host/benchmark/Yardstick.h), so that other machines compare and other programs count little.
"""
import os
import pathlib
import re
import subprocess
import sys
import threading
import time

from chromium import Chromium, Tab
from page_test import begun, serve, spanish, tell

hall = 'CUARTO_INICIO'
rooms = {hall: 6, 'CUARTO_CABRA2': 12, 'CUARTO_PARVU': 12, 'CUARTO_RALA': 12}  # the slowest, with their targets
walk, zoom = 100, 60  # frames, there and back

# Moves a room and counts the pictures that it makes.
measure = """(() => {
  const instantiate = WebAssembly.instantiateStreaming;
  let pictures = 0;
  WebAssembly.instantiateStreaming = (code, imports) => {
    const {paint} = imports.page;
    imports.page.paint = (...commands) => { ++pictures; paint(...commands); };
    return instantiate(code, imports);
  };
  window.move = (how, frames) => new Promise((done) => {
    const before = pictures, game = window.tobal?.module() ?? {};  // an empty tab has none
    let frame = 0;
    const steps = setInterval(() => {
      if (frame++ < frames) return game[how]?.(frame - 1);
      clearInterval(steps);
      done(pictures - before);
    }, 40);
  });
})()"""


def processes(browser):
    children = {}
    for process in filter(str.isdigit, os.listdir('/proc')):
        try:
            parent = pathlib.Path(f'/proc/{process}/stat').read_text().rsplit(')', 1)[1].split()[1]
        except OSError:  # it has ended
            continue
        children.setdefault(parent, []).append(process)
    found = [str(browser.process.pid)]
    for process in found:
        found += children.get(process, [])
    return found


def sum_of(browser, pattern, read):
    total = 0
    for process in processes(browser):
        for path in pathlib.Path('/proc', process).glob(pattern):
            try:
                total += read(path.read_text())
            except OSError:
                pass
    return total


def worked(browser):
    """Milliseconds of all its threads"""
    return sum_of(browser, 'task/*/schedstat', lambda text: int(text.split()[0]) / 1e6)


def memory(browser):
    return sum_of(browser, 'smaps_rollup', lambda text: int(re.search(r'^Pss: +(\d+)', text, re.M)[1]) / 1024)


def on_desktop(game, room):
    """What `tobal --benchmark` tells of one room, by name"""
    lines = subprocess.run([game, '--benchmark', '--scene', room], capture_output=True, text=True).stdout
    numbers = {name.strip(): float(value) for name, value in re.findall(r'^(.+?) +([\d.]+) (?:ms|MB) ', lines, re.M)}
    return numbers, float(re.search(r'needs ([\d.]+)', lines)[1])


class UsualLine(serve.Handler):
    """10 Mbit/s for all downloads together, and 40 ms until an answer"""
    rate, delay = 1.25e6, 0.04
    lock, free = threading.Lock(), 0

    def do_GET(self):
        time.sleep(self.delay)
        super().do_GET()

    def send(self, data):
        size = 16000
        for start in range(0, len(data), size):
            piece = data[start:start + size]
            with self.lock:
                there = UsualLine.free = max(UsualLine.free, time.monotonic()) + len(piece) / self.rate
            time.sleep(max(0, there - time.monotonic()))
            self.wfile.write(piece)


def first_picture(site):
    """Seconds until the title answers, over a usual line"""
    times = []
    for _ in range(5):  # a busy machine only adds
        browser = Chromium()
        tab = Tab(browser, address_of(site, UsualLine), 1600, 1200)
        begun(tab)
        times.append(tab.run('window.tobal.times.picture') / 1000)
        browser.close()
    return min(times)


def frame(browser, tab, how, frames):
    """Milliseconds for each picture, or for each frame when there are none"""
    tab.run(f'move("{how}", 10)')
    how = '' if how == 'stand' else how  # it does by now
    times = []
    for _ in range(3):
        before = worked(browser)
        pictures = tab.run(f'move("{how}", {frames})')
        times.append((worked(browser) - before) / (pictures if pictures > frames / 10 else frames))
    return sorted(times)[1]


def address_of(site, handler=serve.Handler):
    server = serve.serve(site, handler=handler)
    threading.Thread(target=server.serve_forever, daemon=True).start()
    return f'http://127.0.0.1:{server.server_port}/{spanish}'


missed = False


def line(what, unit, page, desktop, target):
    global missed
    verdict = f'   at most {target}' + ('   MISSED' if page > target else '')
    missed = missed or page > target
    print(f'{what:42}{page:9.2f}{desktop:10.2f} {unit:2}{verdict}', flush=True)


def packed(site):
    """Megabytes that are sent for one language"""
    def sent(file):
        return next(path for path in (pathlib.Path(f'{file}.br'), file) if path.exists()).stat().st_size / 1e6
    parts = [path for path in (site / 'game').rglob('*') if path.is_file() and path.suffix not in ('.br', '.gz')]
    return sum(map(sent, [site / spanish, *parts]))


def main():
    site, tested, game = map(pathlib.Path, sys.argv[1:4])
    desktop, _ = on_desktop(game, hall)
    print(f'{"1600 x 1200, on one core":42}{"page":>9}{"desktop":>10}')
    line('Program and data, packed for the page', 'MB', packed(site), desktop['Program and data'], 6)
    line('First picture; page: 10 Mbit/s, 40 ms', 's', first_picture(site),
         desktop['From start to first picture'] / 1000, 2)

    browser = Chromium()
    empty = memory(browser)
    tab = Tab(browser, 'about:blank', 1600, 1200, first=measure)
    time.sleep(3)
    idle = frame(browser, tab, 'stand', walk)
    tab.close()
    tab = Tab(browser, address_of(tested), 1600, 1200, first=measure)
    begun(tab)
    for room, target in rooms.items():
        tab.run('window.tobal.module().start()')
        tab.until(f"{tell}('where', 'mcPresentation')")
        tab.run(f"{tell}('enter', '{room}')")
        tab.until(f"window.tobal.scene() === '{room}'")
        time.sleep(3)  # until it has come to rest
        desktop, unit = on_desktop(game, room)
        if room == hall:
            line('Nothing moves; page: beside an empty tab', 'ms',
                 max(0, frame(browser, tab, 'stand', walk) - idle) / unit, desktop['When nothing moves'], 0.3)
        line(f'{room}, moving frame', 'ms', frame(browser, tab, 'walk', walk) / unit, desktop['Moving frame'], target)
        line('    during a zoom', 'ms', frame(browser, tab, 'zoom', zoom) / unit, desktop['During a zoom'], 25)
    line('Memory; page: what the browser needs more', 'MB', memory(browser) - empty, desktop['Memory'], 600)
    browser.close()
    sys.exit(missed)


if __name__ == '__main__':
    main()
