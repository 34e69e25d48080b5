#pragma once

// Which keys are down. A window that loses the focus releases all of them.
class Key {
  public:
    static constexpr int ESCAPE = 27;
    static void start();
    static bool isDown(int key);
};
