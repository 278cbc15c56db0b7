package com;

/** The surface that the game draws on. */
final class GameRenderer {
    private GameRenderer() {}

    /** Called when the surface is ready and its OpenGL context is current. */
    static native void init(int width, int height);

    /** All functions below are called on the drawing thread. Places are counted from the upper left corner. */
    static native void frame(float seconds);

    static native void touchBegan(int finger, float x, float y);

    static native void touchMoved(int finger, float x, float y);

    static native void touchEnded(int finger, float x, float y);

    static native void touchCancelled(int finger, float x, float y);

    static native void backKey();

    static native void menuKey();

    static native void insertText(String text);

    static native void deleteBackward();

    /** Called when a text field gets or loses the keyboard. A desktop's keyboard needn't be shown. */
    static void showKeyboard(boolean shown) {}

    /** Called when another application covers the game; resume() when the game shows again. */
    static native void pause();

    static native void resume();
}
