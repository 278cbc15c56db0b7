package com;

/** What the game has asked of the surface, for tests. */
final class GameRenderer {
    static boolean keyboard, tilt;
    static float interval;

    private GameRenderer() {}

    static void showKeyboard(boolean shown) { keyboard = shown; }
    static void listenToTilt(boolean on) { tilt = on; }
    static void setFrameInterval(float seconds) { interval = seconds; }
}
