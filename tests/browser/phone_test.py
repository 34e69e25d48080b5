#!/usr/bin/env python3
"""The page on a phone, with a finger: tests/browser/phone_test.py SITE DESKTOP_PROGRAM [NAME...]"""
import time

from chromium import Tab
from page_test import begun, enter, new_game, notice, place_of, play_tests, press, spanish, tell


def a_phone_shows_how_to_hold_it(browser, site, _):
    """Small and large ones, both ways up. The picture keeps away from the edges that they need for themselves."""
    refuse = """
      Element.prototype.requestFullscreen = async () => {};
      ScreenOrientation.prototype.lock = async (way) => { window.way = way; };"""
    tab = Tab(browser, 'about:blank', touch=True, first=refuse)
    tab('Page.navigate', url=site.address + spanish)
    begun(tab)
    for width, height, notch, home in (320, 568, 0, 0), (390, 844, 47, 21), (412, 915, 0, 0), (430, 932, 59, 21):
        for upright in (True, False):
            tab('Emulation.setSafeAreaInsetsOverride',
                insets={'top': notch, 'bottom': home} if upright else {'left': notch, 'right': notch, 'bottom': home})
            size = (width, height) if upright else (height, width)
            tab('Emulation.setDeviceMetricsOverride', width=size[0], height=size[1], deviceScaleFactor=2, mobile=True)
            tab.until(f'innerWidth === {size[0]} && innerHeight === {size[1]}')
            tab.run('new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)))')
            game, button = tab.run("""['canvas', '#full'].map((one) => {
              const {left, right, top, bottom} = document.querySelector(one).getBoundingClientRect();
              return {left, right, top, bottom};
            })""")
            where = f'{size[0]} x {size[1]}: {game}, {button}'
            assert game['bottom'] <= size[1] - home, where
            assert game['right'] - game['left'] > (0.99 * width if upright else 1.2 * width), where
            assert min(button['right'] - button['left'], button['bottom'] - button['top']) >= 44, where
            assert button['right'] <= size[0] and button['bottom'] <= size[1], where
            assert button['top'] >= game['bottom'] if upright else button['left'] >= game['right'], where
            assert (button['right'] - button['left'] > 100) == upright, where
    tab.tap(button['left'] + 20, button['top'] + 20)
    tab.until("window.way === 'landscape'")
    tab.close()


def a_notice_covers_neither_the_name_nor_how_to_hold_the_phone(browser, site, _):
    begun(Tab(browser, site.address + spanish))
    tab = Tab(browser, site.address + spanish, touch=True)
    tab.until(f"document.body.className === 'playing' && ({notice}).includes('otra pestaña')")
    for width, height in (320, 568), (568, 320), (390, 844), (844, 390):
        tab('Emulation.setDeviceMetricsOverride', width=width, height=height, deviceScaleFactor=2, mobile=True)
        tab.until(f'innerWidth === {width} && innerHeight === {height}')
        tab.run('new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done)))')
        covered = tab.run("""['h1', '#full'].filter((one) => {
          const [a, b] = ['#notice', one].map((name) => document.querySelector(name).getBoundingClientRect());
          return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
        })""")
        assert not covered, f'{width} x {height}: {covered}'
    tab.close()


def a_finger_neither_skips_the_intro_by_chance_nor_misses_the_edge(browser, site, _):
    tab = Tab(browser, site.address + spanish, 568, 320, dots=2, touch=True)
    new_game(tab)
    skip = f"{tell}('where', 'mcSkipIntroText')"
    tab.until(skip)
    x, y = place_of(tab, 'mcSetupGame')
    tab.tap(x - 45, y)  # beside the menu's button
    time.sleep(0.5)
    assert tab.run(skip), 'the intro was skipped'
    tab.run('window.tobal.module().start()')
    enter(tab, 'CUARTO_BASKET')
    held, box = f"{tell}('where', 'mcBox1.mcBorde')", place_of(tab, 'mcBox1')
    for _ in range(60):  # it may be seen before it answers
        if tab.run(held):
            break
        tab.tap(*box)
        time.sleep(0.5)
    else:
        assert False, 'nothing can be picked up'
    tab.tap(*box)  # it is put back
    tab.until(f'!{held}', 5)
    time.sleep(0.5)  # else it would be the second of a double tap
    tab.tap(tab.run("document.querySelector('canvas').getBoundingClientRect().left") - 6, box[1])
    tab.until(held, 5)  # the edge of the picture was missed by a little
    tab.close()


def a_thumb_that_rests_keeps_no_other_finger_from_playing(browser, site, _):
    tab = Tab(browser, site.address + spanish, 844, 390, dots=3, touch=True)
    begun(tab)
    touch = lambda kind, *points: tab('Input.dispatchTouchEvent', type=kind, touchPoints=points)
    for beside, button, then in ((True, 'mcPresentation.btnMainJugar', 'mcPresentation.btnMainContinuar'),
                                 (False, 'mcPresentation.btnMainContinuar', 'mcSkipIntroText')):
        x, y = place_of(tab, button)
        thumb, finger = {'x': 40 if beside else 200, 'y': 250, 'id': 0}, {'x': x, 'y': y, 'id': 1}
        touch('touchStart', thumb)
        for _ in range(20):  # it may be seen before it answers
            touch('touchStart', thumb, finger)
            touch('touchEnd', finger)
            time.sleep(0.5)
            if tab.run(f"{tell}('where', '{then}')"):
                break
        else:
            assert False, f'the other finger does nothing on {button}'
        touch('touchEnd')
    tab.close()


def a_phone_that_is_locked_in_a_countdown_waits(browser, site, _):
    """Without a countdown the game goes on at once."""
    tab = Tab(browser, site.address + spanish, 844, 390, dots=3, touch=True)
    enter(tab, 'CUARTO_SKATE')
    place_of(tab, 'mcSetupGame')
    pause, countdown = f"{tell}('where', 'mcExit')", f"{tell}('where', 'mcTimer')"
    for hurried in (False, True):
        if hurried:
            tab.run(f"{tell}('setFlag', 'ACTIVA_TIMER_SKATE')")
            tab.until(countdown)
        other = Tab(browser, 'about:blank')  # hides this one, as a lock does
        tab.until('document.hidden')
        assert tab.run(pause)
        other.close()
        tab('Page.bringToFront')
        tab.until('!document.hidden')
        time.sleep(0.3)
        assert bool(tab.run(pause)) == hurried
    press(tab, 'mcExit.mcContinue')
    tab.until(countdown)
    tab.close()


if __name__ == '__main__':
    play_tests([a_phone_shows_how_to_hold_it, a_notice_covers_neither_the_name_nor_how_to_hold_the_phone,
                a_finger_neither_skips_the_intro_by_chance_nor_misses_the_edge,
                a_thumb_that_rests_keeps_no_other_finger_from_playing, a_phone_that_is_locked_in_a_countdown_waits])
