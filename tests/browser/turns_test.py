#!/usr/bin/env python3
"""Several tabs, one saved game: tests/browser/turns_test.py SITE DESKTOP_PROGRAM [NAME...]

The tab that was chosen last plays, the others stand still, and none wipes out what a later one has saved."""
import time

from chromium import Tab
from page_test import answer, begun, enter, goes_on_in, notice, play_tests, spanish

hall, bedroom = 'CUARTO_INICIO', 'CUARTO_DORMITORIO'

# Counts how often the game looks at the clock, which it does in each frame. The movie may be held back.
watched = """{
  const now = performance.now.bind(performance), {fetch} = window;
  window.looks = 0;
  performance.now = () => { ++window.looks; return now(); };
  window.fetch = async (address, options) => {
    while (window.waits && String(address).endsWith('.movie')) await new Promise((done) => setTimeout(done, 50));
    return fetch(address, options);
  };
}"""


def open_tab(browser, site, more='', window=False):
    return Tab(browser, site.address + spanish, first=watched + more, window=window)


def save(tab):
    tab.run('window.tobal.module().hidden(); window.tobal.written()')


def reload(tab):
    tab.run('window.old = true')
    tab('Page.reload')
    tab.until('!window.old')


def choose(tab):
    tab.until(f"({notice}).includes('otra pestaña')")
    tab('Page.bringToFront')
    tab.run(answer)


def has_moved(tab):
    tab.until(f"({notice}).includes('sigue en otra')")


def stands_still(tab):
    before = tab.run('window.looks')
    time.sleep(0.5)
    assert tab.run('window.looks') == before, 'it goes on'


def who_has_lost_his_turn_stands_still(browser, site, _):
    """Also one that still loads, and one that is shown again"""
    first = open_tab(browser, site, 'window.waits = true;')
    first.until("document.body.className === 'waiting'")
    second = open_tab(browser, site)
    choose(second)
    enter(second, hall)
    has_moved(first)
    first('Page.bringToFront')
    first.run('window.waits = false')
    first.until('window.tobal.times.movie')
    time.sleep(0.5)
    assert not first.run('window.tobal.times.picture'), 'it has begun'
    third = open_tab(browser, site)
    choose(third)
    has_moved(second)
    second('Page.bringToFront')
    stands_still(second)
    third('Page.bringToFront')
    goes_on_in(third, hall)


def the_last_of_quick_taps_counts(browser, site, _):
    tabs = [open_tab(browser, site)]
    enter(tabs[0], hall)
    for _ in range(2):
        tabs.append(open_tab(browser, site))
        tabs[-1].until(f"({notice}).includes('otra pestaña')")
    for order in ((1, 2), (0, 1), (2, 0)):
        for number in order:
            tabs[number]('Page.bringToFront')
            tabs[number].run(answer)
        begun(tabs[order[-1]])
        for number in {0, 1, 2} - {order[-1]}:
            has_moved(tabs[number])
    time.sleep(4)  # longer than one waits for another
    assert tabs[0].run(notice) == ''
    goes_on_in(tabs[0], hall)


def a_sleeper_harms_no_newer_game(browser, site, _):
    sleeper = open_tab(browser, site, window=True)
    enter(sleeper, bedroom)
    sleeper.run("""setTimeout(() => {
      for (const end = Date.now() + 7000; Date.now() < end;);
      window.tobal.module().hidden();  // the first thing that it does is to save
    })""")
    second = open_tab(browser, site, window=True)
    choose(second)
    enter(second, hall)
    save(second)
    has_moved(sleeper)
    assert second.run(notice) == ''
    second.crash()
    goes_on_in(open_tab(browser, site), hall)


def turns_are_taken_on_an_open_line_too(browser, site, _):
    """Where browsers have no locks"""
    site.address = site.address.replace('127.0.0.1', 'tobal.test')
    first = open_tab(browser, site)
    enter(first, hall)
    assert not first.run('navigator.locks')
    save(first)
    second = open_tab(browser, site)
    has_moved(first)
    stands_still(first)
    goes_on_in(second, hall)


def a_page_that_is_loaded_anew_loses_nothing(browser, site, _):
    """Not even when the browser gives up what the database was told last"""
    gives_up = "addEventListener('pagehide', () => { IDBTransaction.prototype.commit = IDBTransaction.prototype.abort; });"
    tab = open_tab(browser, site, gives_up)
    for room in (hall, 'CUARTO_CABRA2', 'CUARTO_PARVU'):
        enter(tab, room)
        reload(tab)
        goes_on_in(tab, room)
        reload(tab)


def a_game_outlives_the_clearing_of_the_storage(browser, site, _):
    tab = open_tab(browser, site)
    enter(tab, hall)
    save(tab)
    tab('Storage.clearDataForOrigin', origin=site.address.strip('/'), storageTypes='all')
    tab.until('indexedDB.databases().then((all) => all.length)')
    tab.run('window.tobal.written()')
    tab.crash()
    goes_on_in(open_tab(browser, site), hall)


def a_save_without_memory_leaves_the_older_one(browser, site, _):
    tab = open_tab(browser, site)
    enter(tab, hall)
    save(tab)
    tab.run("""{
      const {put} = IDBObjectStore.prototype;
      IDBObjectStore.prototype.put = function (file, key) {
        if (file) throw new RangeError('no memory');
        return put.call(this, file, key);
      };
    }""")
    save(tab)
    tab.crash()
    goes_on_in(open_tab(browser, site), hall)


if __name__ == '__main__':
    play_tests([who_has_lost_his_turn_stands_still, the_last_of_quick_taps_counts, a_sleeper_harms_no_newer_game,
                turns_are_taken_on_an_open_line_too, a_page_that_is_loaded_anew_loses_nothing,
                a_game_outlives_the_clearing_of_the_storage, a_save_without_memory_leaves_the_older_one])
