#!/usr/bin/env python3
"""benchmark.py SITE TESTED GAME: what the game needs in Chromium and on the desktop, side by side. TESTED is the page
with the code that tests use.

The time of a frame is that of a processor core for all that the browser does for a new picture: the game, its
painting, and showing it, less what it does when a single pixel is new; or, when nothing moves, less what a browser
needs to wake as often as the game has to, which is most of it. Both sides are measured in turn and in
milliseconds of an ordinary core (host/benchmark/Yardstick.h), so that other machines compare and other programs
count little.
"""
import os
import pathlib
import re
import subprocess
import sys
import threading
import time
import urllib.parse

from chromium import Chromium, Tab
from page_test import begun, enter, serve, spanish

hall = 'CUARTO_INICIO'
rooms = {hall: 4, 'CUARTO_CABRA2': 12, 'CUARTO_PARVU': 12, 'CUARTO_RALA': 12}  # the slowest, with their targets
walk, zoom = 100, 60  # frames, there and back
screens = {'on a phone': (844, 390, 3), 'on a large screen': (1920, 1080, 2)}  # width, height, dots for each

# Moves a room and counts the pictures that it makes, or plays a whole game as fast as the browser shows it.
measure = """(() => {
  const instantiate = WebAssembly.instantiateStreaming;
  let pictures = 0;
  WebAssembly.instantiateStreaming = (code, {page, env, ...imports}) => {
    const {paint} = page, rest = new WebAssembly.Suspending(() => new Promise((done) => setTimeout(done)));
    return instantiate(code, {...imports, page: {...page, paint: (...commands) => { ++pictures; paint(...commands); }},
                              env: new Proxy(env, {get: (_, name) => name === 'rest' ? rest : env[name]})});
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
  window.play = (script) => {
    const game = window.tobal.module(), words = new TextEncoder().encode(script), at = game.take(words.length);
    new Uint8Array(game.memory.buffer, at, words.length).set(words);
    WebAssembly.promising(game.playScript)(4).then((answer) => {
      const all = new Uint8Array(game.memory.buffer);
      window.fault = new TextDecoder().decode(all.slice(answer, all.indexOf(0, answer)));
    }, (fault) => { window.fault = String(fault.stack); });
  };
})()"""

# Tabs in which next to nothing happens
timer = 'data:text/html,<script>setInterval(() => {}, 40)</script>'
one_pixel = 'data:text/html,' + urllib.parse.quote("""<canvas width=1 height=1></canvas><script>
  const context = document.querySelector('canvas').getContext('2d');
  let on = 0;
  setInterval(() => { context.fillStyle = (on = !on) ? 'red' : 'blue'; context.fillRect(0, 0, 1, 1); }, 40);
</script>""")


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
    """Megabytes that belong to it: programs and libraries it shares with whatever else runs"""
    return sum_of(browser, 'smaps_rollup',
                  lambda text: sum(map(int, re.findall(r'^Pss_(?:Anon|Shmem): +(\d+)', text, re.M))) / 1024)


def memory_of_a_game(tested, *screen):
    """The most that it takes from the title to the end, with sounds, beside the one pixel"""
    browser = Chromium()
    tab = Tab(browser, one_pixel, *screen)
    time.sleep(10)  # until all of the browser is there
    empty, most = memory(browser), 0
    tab.close()
    tab = Tab(browser, address_of(tested), *screen, first=measure)
    begun(tab)
    tab.tap(1, 1)  # allows sounds
    script = pathlib.Path(__file__).parents[1] / 'play/whole-game.txt'
    tab.run(f'play({script.read_text()!r})')
    while tab.run('window.fault') is None:
        most = max(most, memory(browser))
        time.sleep(0.5)
    assert tab.run('window.fault') == '', tab.run('window.fault')
    browser.close()
    return most - empty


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
    for _ in range(5):
        before = worked(browser)
        pictures = tab.run(f'move("{how}", {frames})')
        times.append((worked(browser) - before) / (pictures if pictures > frames / 10 else frames))
    return min(times)  # a busy machine only adds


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
    empty = []  # what the browser needs to wake, and for a picture in which one pixel is new
    for address in (timer, one_pixel):
        tab = Tab(browser, address, 1600, 1200, first=measure)
        time.sleep(10)  # until all of the browser is there
        empty.append(frame(browser, tab, 'stand', walk))
        tab.close()
    tab = Tab(browser, address_of(tested), 1600, 1200, first=measure)
    begun(tab)
    for room, target in rooms.items():
        tab.run('window.tobal.module().start()')
        enter(tab, room)
        time.sleep(10)  # until it has come to rest, and the browser with it
        desktop, unit = on_desktop(game, room)
        def own(how, frames, empty_tab):
            return max(0, frame(browser, tab, how, frames) - empty_tab) / unit
        if room == hall:
            line('Nothing moves', 'ms', own('stand', walk, empty[0]), desktop['When nothing moves'], 0.3)
        line(f'{room}, moving frame', 'ms', own('walk', walk, empty[1]), desktop['Moving frame'], target)
        line('    during a zoom', 'ms', own('zoom', zoom, empty[1]), desktop['During a zoom'], 25)
    browser.close()
    for name, screen in screens.items():
        line(f'Memory, a whole game {name}', 'MB', memory_of_a_game(tested, *screen), desktop['Memory'], 200)
    sys.exit(missed)


if __name__ == '__main__':
    main()
