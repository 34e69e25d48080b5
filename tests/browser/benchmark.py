#!/usr/bin/env python3
"""tests/browser/benchmark.py: the game in a page beside the one on the desktop, as fast as this machine lets both.
Needs ./page --build and `tools/build page tobal-played`."""
import pathlib
import re
import subprocess
import tempfile

from chromium import Chromium, Tab
from page_test import Site, begun, spanish, top

site_folder = top / 'build/page/site'


def frames(tab, zooms, count=200):
    """Milliseconds a frame, until all of it is painted."""
    return tab.run(f"""(() => {{
      const game = window.tobal.module();
      const play = (n) => {{ for (let i = 0; i < n; ++i) game.frame(i, {zooms}); window.tobal.finish(); }};
      play(80);
      const start = performance.now();
      play({count});
      return (performance.now() - start) / {count};
    }})()""")


def main():
    browser = Chromium()
    measured = subprocess.run([top / 'build/play/tobal', '--benchmark'], capture_output=True, text=True).stdout
    desktop = dict(re.findall(r'^(.{46}) +([\d.]+)', measured, re.M))
    at = lambda start: next((value for name, value in desktop.items() if name.startswith(start)), '')
    with tempfile.TemporaryDirectory() as folder:
        subprocess.run([top / 'tools/page/site', top / 'build/page/tobal-played.wasm', top / 'build/play',
                        pathlib.Path(folder, 'site'), 'quick'], check=True, stdout=subprocess.DEVNULL)
        real, played = Site(site_folder), Site(pathlib.Path(folder, 'site'))
        tab = Tab(browser, 'about:blank', fresh=True)
        tab('Network.emulateNetworkConditions', offline=False, latency=40, downloadThroughput=1.25e6, uploadThroughput=1.25e6)
        tab('Page.navigate', url=real.address + spanish)
        begun(tab)
        first = tab.run('window.tobal.times.picture')
        packed = tab.run("performance.getEntriesByType('resource').reduce((sum, one) => sum + one.transferSize, 0)")
        memory = tab.run('window.tobal.module().memory.buffer.byteLength') / 1e6
        tab.close()
        tab = Tab(browser, played.address + spanish)
        begun(tab)
        if not tab.run('window.tobal.module().playHall()'):
            raise SystemExit("The game doesn't get into the first hall.")
        walk, zoom = frames(tab, 0), frames(tab, 1)
    browser.close()
    print(f'{"":44}{"page":>10}{"desktop":>10}')
    for name, here, there in [
            ('Download until the first picture, kB', packed / 1000, ''),
            ('First picture, ms (page: 10 Mbit/s, 40 ms)', first, at('From start')),
            ('A frame, hero walking, ms', walk, at('A frame, hero')),
            ('During a zoom, ms', zoom, at('During a zoom')),
            ('Memory, MB (page: of the module)', memory, at('Memory'))]:
        print(f'{name:44}{here:10.1f}{there:>10}')


if __name__ == '__main__':
    main()
