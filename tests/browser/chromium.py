"""Drives Chromium over its debugging pipe: tabs, scripts, taps and pictures."""
import base64
import contextlib
import itertools
import json
import os
import pathlib
import shutil
import subprocess
import tempfile
import time

project = pathlib.Path(__file__).resolve().parents[2]
browser, last_seen = project / 'tools/browser', project / 'build/page-fault.png'


class Chromium:
    def __init__(self, *options):
        self.profile = tempfile.mkdtemp(prefix='tobal-chromium-')
        to_browser, self.to = os.pipe()
        self.back, from_browser = os.pipe()

        def pipes():  # the browser reads from 3 and writes to 4
            a, b = os.dup(to_browser), os.dup(from_browser)
            os.dup2(a, 3)
            os.dup2(b, 4)

        command = subprocess.check_output([browser], text=True).strip()
        self.process = subprocess.Popen(
            [command, '--headless=new', '--no-sandbox', '--disable-gpu', '--mute-audio', '--no-first-run',
             '--disable-background-networking', '--disable-dev-shm-usage', '--remote-debugging-pipe',
             # its memory checker, which runs in a few tabs by chance, crashes where WebAssembly waits for a promise
             '--disable-features=GwpAsanMalloc,GwpAsanPartitionAlloc',
             f'--user-data-dir={self.profile}', *options, 'about:blank'],
            preexec_fn=pipes, close_fds=False, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
        os.close(to_browser)
        os.close(from_browser)
        self.numbers, self.rest, self.events, self.crashed = itertools.count(1), b'', [], set()

    def call(self, method, session=None, **parameters):
        number = next(self.numbers)
        message = {'id': number, 'method': method, 'params': parameters, **({'sessionId': session} if session else {})}
        os.write(self.to, json.dumps(message).encode() + b'\0')
        while session not in self.crashed:
            answer = self.read()
            if answer.get('id') == number:
                if 'error' in answer:
                    raise RuntimeError(f'{method}: {answer["error"]["message"]}')
                return answer['result']
            if answer.get('method') == 'Inspector.targetCrashed':
                self.crashed.add(answer['sessionId'])
            self.events.append(answer)
        raise AssertionError('the tab has crashed')  # it won't answer any more

    def read(self):
        while b'\0' not in self.rest:
            piece = os.read(self.back, 1 << 20)
            if not piece:
                raise RuntimeError('the browser has ended')
            self.rest += piece
        message, self.rest = self.rest.split(b'\0', 1)
        return json.loads(message)

    def close(self):
        try:
            self.call('Browser.close')
            self.process.wait(10)
        except (RuntimeError, OSError, subprocess.TimeoutExpired):
            self.process.kill()
            self.process.wait()
        shutil.rmtree(self.profile, ignore_errors=True)


class Tab:
    def __init__(self, browser, url, width=1000, height=700, dots=1, touch=False, first='', fresh=False, window=False):
        self.browser, self.touch = browser, touch
        self.target = browser.call('Target.createTarget', url='about:blank', newWindow=window)['targetId']
        self.session = browser.call('Target.attachToTarget', targetId=self.target, flatten=True)['sessionId']
        self('Page.enable')
        self('Runtime.enable')
        self('Emulation.setDeviceMetricsOverride', width=width, height=height, deviceScaleFactor=dots, mobile=touch)
        self('Emulation.setTouchEmulationEnabled', enabled=touch)
        if first:
            self('Page.addScriptToEvaluateOnNewDocument', source=first)
        if fresh:  # nothing from the browser's cache
            self('Network.enable')
            self('Network.setCacheDisabled', cacheDisabled=True)
        self('Page.navigate', url=url)

    def __call__(self, method, **parameters):
        return self.browser.call(method, self.session, **parameters)

    def run(self, script):
        answer = self('Runtime.evaluate', expression=script, awaitPromise=True, returnByValue=True, userGesture=True)
        if 'exceptionDetails' in answer:
            raise RuntimeError(answer['exceptionDetails'].get('exception', {}).get('description', script))
        return answer['result'].get('value')

    def until(self, script, seconds=60):
        """Waits until the script gives something true, and gives that."""
        end = time.monotonic() + seconds
        while True:
            try:
                value = self.run(script)
            except RuntimeError as fault:  # the page may be on its way to another
                value, problem = None, fault
            else:
                problem = 'it is ' + repr(value)
            if value:
                return value
            if time.monotonic() > end:
                self.picture(last_seen)
                raise AssertionError(f'{script} does not come true: {problem}. What was seen last: {last_seen}')
            time.sleep(0.05)

    def tap(self, x, y):
        if self.touch:
            self('Input.dispatchTouchEvent', type='touchStart', touchPoints=[{'x': x, 'y': y}])
            self('Input.dispatchTouchEvent', type='touchEnd', touchPoints=[])
        else:
            for kind in ('mouseMoved', 'mousePressed', 'mouseReleased'):
                self('Input.dispatchMouseEvent', type=kind, x=x, y=y, clickCount=1,
                     button='none' if kind == 'mouseMoved' else 'left')

    def picture(self, path):
        with open(path, 'wb') as file:
            file.write(base64.b64decode(self('Page.captureScreenshot')['data']))

    def crash(self):
        """Its process is killed."""
        with contextlib.suppress(AssertionError):
            self('Page.crash')

    def close(self):
        self.browser.call('Target.closeTarget', targetId=self.target)
