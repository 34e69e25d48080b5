#!/usr/bin/env python3
"""Plays the browser page in Chromium: tests/browser/page_test.py SITE DESKTOP_PROGRAM [NAME...]

SITE was made with the module that also plays scripts (Played.cpp)."""
import base64
import glob
import importlib.machinery
import importlib.util
import pathlib
import subprocess
import sys
import tempfile
import threading
import time
import urllib.request

from chromium import Chromium, Tab

top = pathlib.Path(__file__).resolve().parents[2]
loader = importlib.machinery.SourceFileLoader('serve', str(top / 'tools/page/serve'))
serve = importlib.util.module_from_spec(importlib.util.spec_from_loader('serve', loader))
loader.exec_module(serve)

spanish, english = (glob.glob(f'*/*_{code}.html', root_dir=sys.argv[1])[0] for code in ('es', 'en'))
notice = "document.getElementById('notice').hidden ? '' : document.querySelector('#notice p').textContent"
answer = "document.querySelector('#notice button').click()"

# Calls the module with a text, and gives the text that it answers.
tell = """((name, words) => {
  const game = window.tobal.module(), bytes = new TextEncoder().encode(words);
  const at = game.take(bytes.length);
  new Uint8Array(game.memory.buffer, at, bytes.length).set(bytes);
  const answer = game[name](), all = new Uint8Array(game.memory.buffer);
  return new TextDecoder().decode(all.slice(answer, all.indexOf(0, answer)));
})"""

saved_game = f"{tell}('where', 'mcPresentation.btnMainNuevoJuego')"  # only with one can a new one be chosen


class Site:
    """The page on a server with faults"""

    def __init__(self, folder):
        site = self
        self.breaks, self.asked = None, []  # an event that ends a half download of the movie; where that goes on
        self.astray = []  # bytes by which it then goes on from another place than asked for
        self.damaged = self.endless = False  # the movie
        self.code_comes = lambda: True  # asked before each tenth of the code
        self.lacks = self.drops = '-'  # part of an address: it isn't there, or gets no answer

        class Handler(serve.Handler):
            def do_GET(self):
                if self.path.endswith('.movie'):
                    site.asked.append(self.headers.get('Range'))
                    if site.asked[-1] and site.astray:
                        start = int(site.asked[-1][6:-1]) + site.astray.pop(0)
                        self.headers.replace_header('Range', f'bytes={start}-')
                    if site.endless:
                        del self.headers['Accept-Encoding']
                if site.drops in self.path:
                    self.close_connection = True
                    return
                self.send_error(404) if site.lacks in self.path else super().do_GET()

            def send_header(self, name, value):
                is_endless = site.endless and self.path.endswith('.movie') and name == 'Content-Length'
                super().send_header(name, str(1 << 40) if is_endless else value)

            def send(self, data):
                if self.path.endswith('.movie'):
                    if site.damaged:
                        data = data[:-9] + bytes(9)
                    if site.breaks and not site.breaks.is_set():
                        self.wfile.write(data[:len(data) // 2])
                        site.breaks.wait(60)
                        self.close_connection = True
                        return
                    while site.endless:
                        self.wfile.write(data)
                        data = bytes(1 << 20)
                if self.path.endswith('.wasm'):
                    for part in range(10):
                        if not site.code_comes():
                            return time.sleep(5)
                        self.wfile.write(data[part * len(data) // 10:(part + 1) * len(data) // 10])
                    return
                self.wfile.write(data)

        self.server = serve.serve(folder, handler=Handler)
        threading.Thread(target=self.server.serve_forever, daemon=True).start()
        self.address = f'http://127.0.0.1:{self.server.server_port}/'


def place_of(tab, clip):
    """In the window, once it is seen"""
    x, y = map(float, tab.until(f"{tell}('where', '{clip}')").split())
    left, top, scale = tab.run("(({x, y, width}) => [x, y, width / 800])(document.querySelector('canvas').getBoundingClientRect())")
    return left + x * scale, top + y * scale


def press(tab, clip):
    """Taps a clip of the interface until it is gone: it may be seen before it answers."""
    where = f"{tell}('where', '{clip}')"
    place, end = tab.until(where), time.monotonic() + 60
    while place:
        assert time.monotonic() < end, f'{clip} does not answer'
        tab.tap(*place_of(tab, clip))
        for _ in range(20):
            time.sleep(0.05)
            place = tab.run(where)
            if not place:
                break


def begun(tab):
    tab.until('window.tobal?.times.picture')


def goes_on_in(tab, room):
    """The saved game does, which is loaded here."""
    begun(tab)
    press(tab, 'mcPresentation.btnMainJugar')
    press(tab, 'mcPresentation.btnMainContinuar')
    tab.until(f"window.tobal.scene() === '{room}'")


def new_game(tab):
    """The same buttons, where nothing is saved"""
    goes_on_in(tab, 'CUARTO_DORMITORIO')


def enter(tab, room):
    """From the title, with the things that the hero has by then"""
    begun(tab)
    tab.until(f"{tell}('where', 'mcPresentation.btnMainJugar')")
    tab.run(f"{tell}('enter', '{room}')")
    tab.until(f"window.tobal.scene() === '{room}'")


def a_script_plays_as_on_the_desktop(browser, site, program):
    lines, moments = [], 0
    for line in (top / 'tests/play/opening.txt').read_text().splitlines():
        lines.append(line)
        if line.startswith(('wait flag', 'wait scene', 'wait free')) and moments < 5:
            moments += 1
            lines.append(f'picture moment-{moments}.png')
    with tempfile.TemporaryDirectory() as folder:
        pathlib.Path(folder, 'script.txt').write_text('\n'.join(lines))
        subprocess.run([program, '--script', 'script.txt', '--seed', '1'], cwd=folder, check=True)
        tab = Tab(browser, site.address + spanish)
        begun(tab)
        fault = tab.run(f'{tell}("playScript", {chr(10).join(lines)!r})')
        assert fault == '', fault
        for number in range(1, moments + 1):
            name = f'moment-{number}.png'
            data = base64.b64encode(pathlib.Path(folder, name).read_bytes()).decode()
            unlike = tab.run("""(async (name, data) => {
              const bytes = Uint8Array.from(atob(data), (letter) => letter.charCodeAt(0));
              const picture = await createImageBitmap(new Blob([bytes])), here = window.tobal.pictures[name];
              const context = new OffscreenCanvas(picture.width, picture.height).getContext('2d');
              context.drawImage(picture, 0, 0);
              const there = context.getImageData(0, 0, picture.width, picture.height).data;
              let unlike = 0;
              for (let i = 0; i < there.length; i += 4)
                if (Math.max(...[0, 1, 2].map((c) => Math.abs(there[i + c] - here.data[i + c]))) > 48) ++unlike;
              return unlike / there.length * 4;
            })""" + f'("{name}", "{data}")')
            assert unlike < 0.01, f'{name}: {unlike:.1%} of the picture looks different'
        tab.close()


def a_saved_game_outlives_the_page(browser, site, _):
    """On a phone, with a finger. The tab is loaded anew, then its process is killed, then the game fails."""
    tab = Tab(browser, site.address + spanish, 390, 844, dots=3, touch=True)
    new_game(tab)
    assert tab.run("document.querySelector('canvas').getBoundingClientRect().width") == 390
    tab.run("window.tobal.module().keyPressed(27)")
    press(tab, 'mcExit.mcSave')
    time.sleep(0.3)
    tab('Page.reload')
    begun(tab)
    tab.until(saved_game)
    tab.crash()
    tab = Tab(browser, site.address + spanish)
    goes_on_in(tab, 'CUARTO_DORMITORIO')
    tab.run("CanvasRenderingContext2D.prototype.save = () => { throw new Error('a fault in the game'); }")
    tab.until(f"({notice}).includes('por un fallo')")
    tab.run(answer)
    begun(tab)
    tab.until(saved_game)
    tab.close()


def two_tabs_take_turns(browser, site, _):
    first = Tab(browser, site.address + spanish)
    new_game(first)
    second = Tab(browser, site.address + spanish)
    second.until(f"({notice}).includes('otra pestaña')")
    second.run(answer)
    begun(second)
    second.until(saved_game)
    first.until(f"({notice}).includes('otra pestaña')")
    first('Page.bringToFront')
    first.run('window.before = true')
    first.run(answer)  # and back, with one tap
    first.until('!window.before && window.tobal?.times.picture')
    second.until(f"({notice}).includes('otra pestaña')")
    first.close()
    second.close()


def a_browser_that_keeps_nothing_says_so(browser, site, _):
    """Whether it refuses or never answers"""
    refuses = """
      const no = () => { throw new DOMException('no', 'SecurityError'); };
      IDBFactory.prototype.open = window.BroadcastChannel = no;
      LockManager.prototype.request = async () => no();
      Object.defineProperty(window, 'localStorage', {get: no});"""
    is_silent = """{
      IDBFactory.prototype.open = () => ({});
      const {setTimeout} = window;
      window.setTimeout = (then, time, ...more) => setTimeout(then, time === 10000 ? 100 : time, ...more);
    }"""
    for fault in refuses, is_silent:
        tab = Tab(browser, site.address + spanish, first=fault)
        tab.until(f"({notice}).includes('no guarda nada')")
        tab.run("document.getElementById('notice').click()")
        new_game(tab)
        tab.close()


def who_has_chosen_english_is_not_asked_again(browser, site, _):
    address, play = site.address + english, 'mcPresentation.btnMainJugar'
    tab = Tab(browser, address)
    begun(tab)
    press(tab, 'mcPresentation.btnEnglish')
    place_of(tab, play)
    tab.close()
    tab = Tab(browser, address, first="{ const {now} = Date; Date.now = () => now() + 3600000; }")  # an hour later
    begun(tab)
    place_of(tab, play)
    tab.close()


def long_sounds_are_heard_in_pieces_without_a_seam(browser, site, _):
    """What the loudspeaker gets, and when, is the music as it stands in the file."""
    listen = """
      const {start} = AudioBufferSourceNode.prototype, music = window.music = {pieces: []};
      AudioBufferSourceNode.prototype.start = function (when) {
        if (when > 0 && this.buffer.numberOfChannels === 2) music.pieces.push({when, line: this.buffer.getChannelData(1).slice()});
        start.call(this, when);
      };
      const {instantiateStreaming} = WebAssembly;
      WebAssembly.instantiateStreaming = (code, imports) => {
        const {play} = imports.page;
        imports.page.play = (sound, seconds, ...how) => {
          if (seconds > 20) music.sound ??= sound;
          return play(sound, seconds, ...how);
        };
        return instantiateStreaming(code, imports);
      };"""
    tab = Tab(browser, site.address + spanish, first=listen)
    begun(tab)
    tab.tap(1, 1)
    tab.until('music.pieces.length > 4')
    fault = tab.run("""(() => {
      const {pieces} = music, rate = 24000, late = 10 * rate, game = window.tobal.module();
      const frames = pieces.reduce((sum, {line}) => sum + line.length, 0);
      const all = game.readReel(game.openReel(music.sound, 0, 1, rate), late + frames);
      const file = new Float32Array(game.memory.buffer, game.samples(), 2 * all);
      const isAt = (line, at) => line.every((sample, k) => sample === file[2 * (at + k) + 1]);
      let first = 0, at = 0;  // it has played in silence until the tap
      while (first < late && !isAt(pieces[0].line, first)) ++first;
      for (const [i, {when, line}] of pieces.entries()) {
        if (line.length > 2 * rate) return 'a piece is long';
        if (i && Math.abs((when - pieces[0].when) * rate - at) > 0.01) return `piece ${i} comes at ${when}`;
        if (!isAt(line, first + at)) return `piece ${i} sounds different`;
        at += line.length;
      }
    })()""")
    assert not fault, fault
    tab.close()


def a_broken_download_goes_on(browser, site, _):
    site.breaks, site.astray = threading.Event(), [5000, -5000]
    tab = Tab(browser, site.address + spanish, fresh=True)
    tab.until("document.body.className === 'playing'")
    site.breaks.set()
    begun(tab)
    assert any(site.asked), 'it has begun anew'
    assert not site.astray
    tab.close()
    site.endless = True
    tab = Tab(browser, site.address + spanish, fresh=True)
    begun(tab)
    tab.close()
    site.endless, site.damaged = False, True
    tab = Tab(browser, site.address + spanish, fresh=True)
    tab.until(f"({notice}).includes('dañado')")
    site.damaged = False
    tab.run(answer)
    begun(tab)
    tab.close()


def a_download_that_stands_still_is_given_up(browser, site, _):
    """And not one that is slow. Here the page waits for a second, and not for twenty."""
    hurried = """{
      const {setTimeout} = window;
      window.setTimeout = (then, time) => setTimeout(then, time === 20000 ? 1000 : time);
    }"""
    site.code_comes = lambda: time.sleep(0.3) or True
    tab = Tab(browser, site.address + spanish, first=hurried, fresh=True)
    tab.until("window.tobal?.times.code")
    assert tab.run(notice) == ''
    tab.close()
    site.code_comes = lambda: False
    tab = Tab(browser, site.address + spanish, first=hurried, fresh=True)
    tab.until(f"({notice}).includes('interrumpido')")
    site.code_comes = lambda: True
    tab.run(answer)
    begun(tab)
    tab.close()


def sounds_that_do_not_come_disturb_nobody(browser, site, _):
    """They come when the line is back."""
    hurried = """{
      const {setTimeout} = window;
      window.setTimeout = (then, time) => setTimeout(then, time >= 500 ? time / 10 : time);
      const {start} = AudioBufferSourceNode.prototype;
      AudioBufferSourceNode.prototype.start = function (...when) { window.heard = true; start.apply(this, when); };
    }"""
    asked = "performance.getEntriesByType('resource').filter(({name}) => name.endsWith('.sounds'))"
    site.drops = '.sounds'
    tab = Tab(browser, site.address + spanish, first=hurried, fresh=True)
    tab.until(f'{asked}.length > 5')
    assert tab.run(notice) == ''
    begun(tab)
    tab.tap(1, 1)  # allows sounds
    site.drops = '-'
    tab.until('window.heard')
    tab.close()


def a_page_whose_files_are_gone_is_loaded_anew(browser, site, _):
    """A tab that was left open while the server got a newer game"""
    for site.lacks in ('files.js', '.movie'):
        tab = Tab(browser, site.address + spanish, fresh=True)
        tab.until(f"({notice}).includes('interrumpido')")
        site.lacks = '-'
        tab.run(answer)
        begun(tab)
        tab.close()


def the_licences_lie_beside_the_page(browser, site, _):
    text = urllib.request.urlopen(site.address + 'licences.txt').read().decode()
    for part in ('LLVM', 'Apache License', 'musl', 'Nuxi', 'Comfortaa', 'SIL OPEN FONT LICENSE'):
        assert part in text, f'nothing about {part}'


def play_tests(tests):
    site, program = Site(sys.argv[1]), str(pathlib.Path(sys.argv[2]).resolve())
    failed = 0
    for test in tests:
        name = test.__name__.replace('_', ' ')
        if sys.argv[3:] and not any(word in name for word in sys.argv[3:]):
            continue
        browser, start = Chromium('--host-resolver-rules=MAP tobal.test 127.0.0.1'), time.monotonic()
        try:
            test(browser, site, program)
            print(f'{name}: {time.monotonic() - start:.0f} s')
        except (AssertionError, RuntimeError, subprocess.CalledProcessError) as fault:
            failed += 1
            print(f'FAILED: {name}: {fault}', file=sys.stderr)
            for event in browser.events:
                if event.get('method') in ('Runtime.consoleAPICalled', 'Runtime.exceptionThrown'):
                    print('  ', str(event['params'])[:600], file=sys.stderr)
        finally:
            browser.close()
    sys.exit(1 if failed else 0)


if __name__ == '__main__':
    play_tests([a_script_plays_as_on_the_desktop, a_saved_game_outlives_the_page, two_tabs_take_turns,
                a_browser_that_keeps_nothing_says_so, who_has_chosen_english_is_not_asked_again,
                long_sounds_are_heard_in_pieces_without_a_seam, a_broken_download_goes_on, a_download_that_stands_still_is_given_up,
                sounds_that_do_not_come_disturb_nobody, a_page_whose_files_are_gone_is_loaded_anew,
                the_licences_lie_beside_the_page])
